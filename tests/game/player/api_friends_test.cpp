#include "engine/values/log.h"
#include "game/player/api_friends.h"

#include "api_fixture.h"
#include "game/social/friends_list.h"
#include "game/social/request_info.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> idsOf(const Friends& friends) {
    std::vector<std::string> ids;
    for (const std::shared_ptr<PlayerShort>& one : friends) {
        ids.push_back(one->playerId);
    }
    return ids;
}

using ApiFriendsTest = ApiTest;

TEST_F(ApiFriendsTest, EverybodyIsInOneListOnly) {
    ASSERT_TRUE(logIn()); // as p1
    answer = R"({"success": true, "data": {
        "social": [{"playerId": "a"}, {"playerId": "p1"}, {}],
        "game": [{"playerId": "b"}, {"playerId": "a"}],
        "random": [{"playerId": "b"}, {"playerId": "c"}]}})";
    FriendsList list;
    ApiFriends::getFriendsInfoByServiceIds({}, [&](const FriendsList* found) { list = *found; });
    settle();
    EXPECT_EQ(sent(1).getObject("data")->ToString(), R"({"ids":[]})");
    EXPECT_THAT(idsOf(list.socialFriends), ElementsAre("a"));
    EXPECT_THAT(idsOf(list.gameFriends), ElementsAre("b"));
    EXPECT_THAT(idsOf(list.allFriends), ElementsAre("a", "b"));
    EXPECT_THAT(idsOf(list.randomFriends), ElementsAre("c"));
    list.removeFriend("a");
    EXPECT_FALSE(list.isFriend("a"));
    EXPECT_THAT(idsOf(list.socialFriends), IsEmpty());
}

TEST_F(ApiFriendsTest, AFriendIsAddedOnlyWhenTheServerSaysSo) {
    ASSERT_TRUE(logIn());
    using enum ApiFriends::Friendship;
    std::vector<ApiFriends::Friendship> answers;
    LogCapture log;
    for (const char* reply :
         {R"({"success":true,"data":{"friendAdded":true}})", R"({"success":true,"data":{}})",
          R"({"success":false})", "?", R"({"success":true,"data":{"friendAdded":"yes"}})",
          R"({"success":true,"data":{"isOtherFull":true}})"}) {
        answer = reply;
        ApiFriends::addFriend(RequestInfo(), [&](auto given) { answers.push_back(given); });
        settle();
    }
    EXPECT_THAT(answers, ElementsAre(Added, Failed, Failed, Failed, Failed, OtherIsFull));
    EXPECT_TRUE(log.has("JSON value expected"));
}

TEST_F(ApiFriendsTest, AListThatCantBeReadIsNone) {
    ASSERT_TRUE(logIn());
    answer = R"({"success":true,"data":{"game":[{"playerId":"a","tasks":[[1,2,{},0]]}]}})";
    int answers = 0;
    LogCapture log;
    ApiFriends::getFriendsInfoByServiceIds({}, [&](const FriendsList* list) {
        ++answers;
        EXPECT_FALSE(list);
    });
    settle();
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(log.has("where a number was expected"));
}

} // namespace
} // namespace game
