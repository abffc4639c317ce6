#include "game/analytics/statistics2.h"

#include "engine/values/log.h"
#include "game/analytics/statistics2_log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;

struct Heard final : IStatisticsProvider {
    std::vector<std::string> lines;

    void setUserData(const StatisticsUserData& data) override { lines.push_back(data.playerId); }
    void logLevelUp(int newLevel) override {
        lines.push_back(std::to_string(newLevel) + " of " +
                        std::to_string(Statistics2::currentLevel()));
    }
    void logEvent(const std::string& name, StatisticsParameters*) override {
        lines.push_back(name);
    }
    std::vector<std::string> take() { return std::exchange(lines, {}); }
};

struct Broken final : IStatisticsProvider {
    void logEvent(const std::string&, StatisticsParameters*) override {
        throw std::runtime_error("no memory");
    }
};

class Statistics2Test : public EngineTest {
public:
    Statistics2Test() {
        Statistics2::addProvider(std::make_shared<Broken>());
        Statistics2::addProvider(heard);
    }
    std::shared_ptr<Heard> heard = std::make_shared<Heard>();
};

TEST_F(Statistics2Test, AFailureOfOneServiceReachesNobodyElse) {
    LogCapture log;
    Statistics2::logEvent("Open Level");
    EXPECT_THAT(heard->take(), ElementsAre("Open Level"));
    EXPECT_TRUE(log.has("no memory"));
}

TEST_F(Statistics2Test, ServicesLearnWhoPlaysEvenWhenTheyAreToldNothingElse) {
    Statistics2::logLevelUp(5);
    Statistics2::setPlayerContext({"first", 1, 4});
    EXPECT_THAT(heard->take(), ElementsAre());
    Statistics2::setUserData({"first", 1, 4});
    EXPECT_THAT(heard->take(), ElementsAre("first"));
    Statistics2::init();
    Statistics2::init();
    for (int level : {4, 3, 5, 5}) {
        Statistics2::logLevelUp(level);
    }
    EXPECT_THAT(heard->take(), ElementsAre("first", "5 of 5"));

    Statistics2::doNotReport() = true;
    Statistics2::logEvent("Open Level");
    Statistics2::logLevelUp(6);
    Statistics2::setPlayerContext({"second", 1, 1});
    EXPECT_THAT(heard->take(), ElementsAre("second"));
}

TEST_F(Statistics2Test, DebugBuildsWriteEverythingDown) {
    LogCapture log;
    Statistics2_Log provider;
    provider.logEvent("Open Level", nullptr);
    StatisticsParameters parameters{{"loses", 2}, {"assistance", "None"}};
    parameters.accumulatedValue = 900;
    provider.logLevelWin(7, &parameters);
    provider.setUserData({"a-long-player-id", 3, 7});
    EXPECT_TRUE(log.has("[Statistics2] logEvent Open Level\tNO-PARAMETERS"));
    EXPECT_TRUE(log.has("[Statistics2] logLevelWin 7\tSum: (int)900\tloses=(int)2   "
                        "assistance=(string)None   "));
    EXPECT_FALSE(log.has("a-long-player-id"));
}

} // namespace
} // namespace game
