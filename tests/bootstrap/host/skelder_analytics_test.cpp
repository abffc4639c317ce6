#include "bootstrap/host/skelder_analytics.h"

#include "bootstrap/host/scripted_game.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

namespace bootstrap {
namespace {

class SkelderAnalyticsTest : public EngineTest {
public:
    static SkelderAnalytics& counters() { return SkelderAnalytics::Instance(); }
    static void login(const char* player) {
        counters().init(std::make_shared<ScriptedGame>(player));
    }
};

TEST_F(SkelderAnalyticsTest, EachPlayerHasHisOwnCounters) {
    LogCapture log;
    counters().setDataKey("gifts", 9);
    EXPECT_TRUE(log.has("gifts"));

    login("ann");
    EXPECT_EQ(counters().getIntDataKey("gifts"), 0);
    counters().setDataKey("gifts", 3);
    login("ben"); // while Ann's are still being written
    EXPECT_EQ(counters().getIntDataKey("gifts"), 0);
    counters().setDataKey("gifts", 1);
    login("ann");
    EXPECT_EQ(counters().getIntDataKey("gifts"), 3);
    settle();

    SkelderAnalytics::relogin();
    login("ben");
    EXPECT_EQ(counters().getIntDataKey("gifts"), 1);
}

// Many counters take a frame to read.
TEST_F(SkelderAnalyticsTest, WhatIsCountedBeforeTheNextPlayersAreReadIsTheOldOnes) {
    login("ben");
    for (int i = 0; i < 100; ++i) {
        counters().setDataKey("an offer of long ago " + std::to_string(i), i);
    }
    counters().setDataKey("gifts", 1);
    login("ann");
    settle();
    login("ben");
    counters().setDataKey("gifts", 7);
    settle();
    EXPECT_EQ(counters().getIntDataKey("gifts"), 1);
    login("ann");
    EXPECT_EQ(counters().getIntDataKey("gifts"), 7);

    login("ben");
    login("ann"); // at once, and before Ben's
    settle();
    EXPECT_EQ(counters().getIntDataKey("gifts"), 7);
}

} // namespace
} // namespace bootstrap
