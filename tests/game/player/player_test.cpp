#include "game/player/player.h"

#include "engine/values/text.h"
#include "game/social/social_friend.h"
#include "support/engine_test.h"

#include <limits>

namespace game {
namespace {

using PlayerTest = EngineTest;

// Every key of the device's copy, none with the value that a missing one has.
std::string storedPlayer() {
    std::string text = R"({"playerId":"p1","name":"Anna","avatar":3,"photo":"http://a/b.png",
        "nick":"Annie","farmName":"Hill","petName":"Rex","vid":"fb:7",
        "builder":{"fields":[[1,1000],[0,0]],
            "factories":[[[5,6],[7],[8,2000],[1,2]]],
            "animalHouses":[[[3000,0],[4]]],
            "orders":[[],[[1,2],[5,6],[0,4,30,12]]],
            "orderReward":[9,8,7],
            "farmLevel":6,
            "barn":{"level":2,"content":[[1,4],[9,5]]}},
        "tasks":[[1,10],[2,1,4000],[3,12,0,50]],
        "launch":11,"coins":12,"crystals":13,"experience":14,"level":[150,0,90],
        "localTime":true,"booster":[1,2,3],
        "pendingPayments":[{"pid":"coins_10","paymentId":"x1"}],"paymentHistory":[2,5],
        "decor":[4],"lastPayment":15,"ulives_st":16,"ulives":17,
        "serverNow":18,"answers":1,"created":19,"prev_launch":20,"day":21,"allowRewardedVideo":true,
        "lastRewardedVideoWatch":22,"rewardedVideoEvery":23,"isDailyBonus":true,"dbon_spins":24,
        "friends":["p2","p3"],"piggyStart":25,"piggyCoins":26,"piggyFinished":true,"piggyPass":27,
        "growUpEventLevel":28,"growUpEventStart":29,"growUpEventGiftLevel":30,
        "bonusCollection":{"eventId":33,"levels":4,"lives":1,"gifts":2,"lastLose":34},
        "multipleRewarded":{"count":2,"lastFinish":31,"startTime":32},
        "newDecor":[[5,14]]})";
    replaceAll(text, "\n", "");
    replaceAll(text, " ", "");
    return text;
}

TEST_F(PlayerTest, TheStoredCopyLosesNothing) {
    EXPECT_EQ(JSONObject::read<Player>(JSONObject(storedPlayer())).toJSON().ToString(),
              storedPlayer());
}

TEST_F(PlayerTest, AServersRecordBringsRequests) {
    auto player = JSONObject::read<Player>(JSONObject(R"({"playerId": "p1",
        "requests": [{"requestId": "r", "type": 2, "fromId": "p2"}, {"type": 99}],
        "pendingPayments": [{"pid": "coins_10"}, {"pid": "coins_20", "paymentId": "x"}]})"));
    ASSERT_EQ(player.requests.size(), 2u);
    EXPECT_EQ(player.requests[0].type, RequestType::SendLives);
    EXPECT_EQ(player.requests[1].type, RequestType::Unknown);
    ASSERT_EQ(player.pendingPayments.size(), 1u) << "one without an id can never be accepted";
    EXPECT_EQ(player.pendingPayments[0].productId, "coins_20");
    EXPECT_TRUE(player.level.empty());
    EXPECT_EQ(player.builder.farmLevel, 1);
}

TEST_F(PlayerTest, TimesBecomeTheDevicesOnce) {
    std::string fromServer = storedPlayer();
    replaceAll(fromServer, R"("localTime":true)", R"("localTime":false)");
    auto player = JSONObject::read<Player>(JSONObject(fromServer));
    player.convertToLocalTime(1'000'000, 1'500'000);
    player.convertToLocalTime(1'000'000, 1'500'000);

    std::string expected = storedPlayer();
    for (const auto& [server, device] : std::initializer_list<std::pair<const char*, const char*>>{
             {"[[1,1000],[0,0]]", "[[1,501000],[0,0]]"},
             {"[8,2000]", "[8,502000]"},
             {"[3000,0]", "[503000,0]"},
             {"[2,1,4000]", "[2,1,504000]"},
             {R"("ulives_st":16)", R"("ulives_st":500016)"},
             {R"("created":19)", R"("created":500019)"},
             {R"("prev_launch":20)", R"("prev_launch":500020)"},
             {R"("lastRewardedVideoWatch":22)", R"("lastRewardedVideoWatch":500022)"},
             {R"("piggyStart":25)", R"("piggyStart":500025)"},
             {R"("growUpEventStart":29)", R"("growUpEventStart":500029)"},
             {R"("lastLose":34)", R"("lastLose":500034)"},
             {R"("lastFinish":31,"startTime":32)", R"("lastFinish":500031,"startTime":500032)"},
         }) {
        replaceAll(expected, server, device);
    }
    EXPECT_EQ(player.toJSON().ToString(), expected);
}

// Whatever a server says, what was long ago stays so.
TEST_F(PlayerTest, NothingRunsOver) {
    constexpr auto first = std::numeric_limits<std::int64_t>::min();
    constexpr auto last = std::numeric_limits<std::int64_t>::max();
    EXPECT_LT(Player::convertTime(first, 1'000, 500), 0);
    EXPECT_LT(Player::convertTime(-1, last, 500), 0);
    EXPECT_GT(Player::convertTime(last, first, 500), 0);

    auto player = JSONObject::read<Player>(
        JSONObject(R"({"ulives_st":-5,"ulives":-9223372036854775808,)"
                   R"("lastRewardedVideoWatch":5,"rewardedVideoEvery":9223372036854775807,)"
                   R"("piggyPass":-2147483648,"growUpEventLevel":-2147483648})"));
    EXPECT_LT(player.unlimitedLifesStartTime + player.unlimitedLifesDuration, 0);
    EXPECT_GT(player.lastRewardedVideoWatch + player.rewardedVideoEvery, 0);
    EXPECT_LT(player.piggyPass - 1, 0);
    EXPECT_GE(9 - player.growUpEventLevel, 0);
}

TEST_F(PlayerTest, IsCalledByTheBestNameThatIsKnown) {
    PlayerShort player;
    player.setName("Anna Smith");
    EXPECT_EQ(player.name(), "Anna Smith");
    EXPECT_EQ(player.dialogName(), "");
    EXPECT_EQ(player.friendName(), "Friend");

    player.isMe = true;
    EXPECT_EQ(player.name(), "Me");

    player.nickname = "Annie";
    EXPECT_EQ(player.dialogName(), "Annie");
    EXPECT_EQ(player.friendName(), "Annie");

    player.socialAccount = std::make_shared<SocialFriend>();
    player.socialAccount->name = "Anna S.";
    player.socialAccount->firstName = "Anna";
    EXPECT_EQ(player.name(), "Anna Smith");
    EXPECT_EQ(player.friendName(), "Anna S.");
    player.nickname.clear();
    EXPECT_EQ(player.dialogName(), "Anna");
}

} // namespace
} // namespace game
