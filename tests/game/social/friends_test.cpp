#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/api_fixture.h"
#include "game/player/api_pending_actions.h"
#include "game/social/friends_manager.h"
#include "game/social/requests_manager.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class FriendsTest : public ApiTest {
public:
    void SetUp() override { begin(); }
    void begin() {
        ASSERT_TRUE(logIn());
        LifeManager::Instance().init();
        RequestsManager::Instance().init();
        web->requests.clear();
    }

    static RequestInfo letter(RequestType type) {
        RequestInfo sent;
        sent.requestId = "letter" + std::to_string(static_cast<int>(type));
        sent.type = type;
        sent.fromId = "anna";
        Api::Instance().playerBypassingActions().requests.push_back(sent);
        return sent;
    }
    static std::vector<std::string> openLetters() {
        std::vector<std::string> ids;
        for (const RequestInfo& open : RequestsManager::getIncomingRequests()) {
            ids.push_back(open.requestId);
        }
        return ids;
    }
    bool accept(const RequestInfo& request) {
        std::optional<RequestsManager::Outcome> answer;
        RequestsManager::Instance().acceptRequests(
            {request}, [&](RequestsManager::Outcome outcome) { answer = outcome; });
        settle();
        return answer.value().areAllDone;
    }
    bool isSent(RequestType type, const std::string& to) {
        std::size_t before = web->requests.size();
        RequestsManager::Instance().sendRequest(type, to);
        settle();
        return web->requests.size() > before;
    }
};

TEST_F(FriendsTest, TheSameGoesToTheSameFriendEveryFourHours) {
    using enum RequestType;
    constexpr double fourHours = 4 * 3600;
    EXPECT_TRUE(isSent(SendLives, "anna"));
    EXPECT_TRUE(isSent(AskLives, "anna"));
    EXPECT_TRUE(isSent(SendLives, "ben"));
    clock.pass(fourHours - 1);
    restart();
    begin();
    EXPECT_FALSE(isSent(SendLives, "anna"));
    clock.pass(1);
    EXPECT_TRUE(isSent(SendLives, "anna"));
    clock.pass(-1); // the clock was set back
    EXPECT_TRUE(isSent(SendLives, "anna"));
}

TEST_F(FriendsTest, WhatDidNotArriveCanBeSentAgain) {
    answer = R"({"success":false})";
    EXPECT_TRUE(isSent(RequestType::SendLives, "anna"));
    EXPECT_TRUE(isSent(RequestType::SendLives, "anna"));
}

TEST_F(FriendsTest, ALifeIsTakenOnce) {
    LifeManager& lives = LifeManager::Instance();
    lives.useLife();
    lives.useLife();
    RequestInfo life = letter(RequestType::SendLives);
    EXPECT_TRUE(accept(life));
    EXPECT_TRUE(accept(life)); // a second press
    EXPECT_EQ(lives.lifeQuantity(), LifeManager::fullLivesCount - 1);

    // The game ends before the server has heard of it.
    restart();
    ASSERT_TRUE(logIn());
    EXPECT_THAT(web->requests.back().body, HasSubstr(life.requestId));
}

TEST_F(FriendsTest, ALetterThatNeedsTheServerStaysUntilThatHasDoneIt) {
    for (RequestType type : {RequestType::FriendRequest, RequestType::AskLives}) {
        SCOPED_TRACE(static_cast<int>(type));
        RequestInfo request = letter(type);
        answer = R"({"success":false,"pa":true})";
        EXPECT_FALSE(accept(request));
        EXPECT_THAT(openLetters(), ElementsAre(request.requestId));
        answer = R"({"success":true,"pa":true,"data":{"friendAdded":true}})";
        EXPECT_TRUE(accept(request));
        EXPECT_THAT(openLetters(), IsEmpty());
    }
    // To somebody who has had a life within four hours none goes.
    RequestInfo again = letter(RequestType::AskLives);
    web->requests.clear();
    EXPECT_TRUE(accept(again));
    EXPECT_THAT(web->requests, IsEmpty());
    EXPECT_THAT(openLetters(), IsEmpty());
}

TEST_F(FriendsTest, WhoAsksForTheListsMeanwhileGetsTheSameAnswer) {
    answer = R"({"success":true,"data":{"game":[{"playerId":"anna"}],
                 "random":[{"playerId":"a"},{"playerId":"b"},{"playerId":"c"}]}})";
    FriendsManager& friends = FriendsManager::Instance();
    std::string calls;
    web->hold();
    friends.forceReloadFriends([&] { calls += "1"; });
    friends.forceReloadFriends([&] { calls += "2"; });
    settle();
    EXPECT_EQ(calls, "");
    web->release();
    settle();
    EXPECT_EQ(calls, "12");
    EXPECT_EQ(web->requests.size(), 1u);

    std::vector<std::string> strangers;
    for (int time = 0; time < 4; ++time) {
        strangers.push_back(friends.getRandomFriend()->playerId);
    }
    EXPECT_EQ(std::set(strangers.begin(), strangers.end()).size(), 3u);
    EXPECT_EQ(strangers.front(), strangers.back());

    answer = R"({"success":false})";
    friends.forceReloadFriends([] {});
    settle();
    EXPECT_EQ(friends.gameFriends().size(), 1u) << "a failure leaves them as they were";
}

TEST_F(FriendsTest, OnlyStrangersCanBecomeFriends) {
    answer = R"({"success":true,"data":{"game":[{"playerId":"anna"}],
                 "random":[{"playerId":"ben"}]}})";
    FriendsManager& friends = FriendsManager::Instance();
    friends.forceReloadFriends([] {});
    settle();
    PlayerShort anna = *friends.gameFriends().front();
    PlayerShort ben = *friends.getRandomFriend();
    EXPECT_FALSE(friends.canAddFriend(anna));
    EXPECT_TRUE(friends.canDeleteFriend(anna));
    EXPECT_FALSE(friends.canDeleteFriend(ben));
    EXPECT_FALSE(friends.canAddFriend(Api::Instance().currentPlayer()));

    std::vector<std::string>& known = Api::Instance().playerBypassingActions().friends;
    known.assign(FriendsManager::MAX_FRIENDS, "somebody");
    EXPECT_FALSE(friends.canAddFriend(ben));
    EXPECT_TRUE(friends.canAddFriendIfHasSlots(ben));
    known.pop_back();
    EXPECT_TRUE(friends.canAddFriend(ben));
    friends.sendFriendRequest(ben);
    EXPECT_FALSE(friends.canAddFriend(ben)) << "he has been asked";
}

} // namespace
} // namespace game
