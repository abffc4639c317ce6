#include "bootstrap/remote_config/remote_ab_tests_game_test.h"
#include "bootstrap/remote_config/remote_config.h"
#include "bootstrap/remote_config/remote_config_manager.h"
#include "framework/device/device_input.h"
#include "framework/devtools/game_test_panel.h"
#include "framework/devtools/panel_test.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <fmt/format.h>

namespace bootstrap {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Game final : IRemoteAbTestRunner {
    bool isNewPlayer() override { return isNew; }
    void onNewTestStart(const RemoteAbTest& test, const std::string& variantId) override {
        heard.push_back("start " + test.testId + " " + variantId);
    }
    void onTestContinue(const RemoteAbTest& test, const std::string& variantId) override {
        heard.push_back(test.testId + " " + variantId);
    }
    bool isNew = true;
    std::vector<std::string> heard;
};

// Draws what it is told.
struct Draws final : RandomSource {
    explicit Draws(int percent) : percent(percent) {}
    int range(int, int end) override { return end == 100 ? percent : end - 1; }
    float value() override { return 0; }
    int percent;
};

class RemoteAbTestsTest : public PanelTest {
public:
    static constexpr const char* half = R"({"variantId": "half", "entries": [
        {"key": "spade", "configLines": [{"key": "price", "dataType": 1, "intValue": 10},
                                         {"key": "name", "dataType": 1, "intValue": 1}]}]})";

    // A start of the game: what it hears, with a price of 20 that the variant "half" makes 10.
    std::vector<std::string> start(const std::string& tests, int draw = 0, bool isNew = true) {
        settle();
        RemoteConfigManager::removeInstance();
        auto game = std::make_shared<Game>();
        game->isNew = isNew;
        manager().setRemoteConfig(JSONObject::read<RemoteConfigPackage>(JSONObject(
            R"({"entries": [{"key": "spade", "configLines": [
                {"key": "price", "dataType": 1, "intValue": 20},
                {"key": "name", "dataType": 2, "stringValue": "Digger"}]}], )" +
            tests + "}")));
        Draws draws(draw);
        GlobalRandomScope scope(draws);
        manager().initAbTests(game);
        manager().initAbTests(game);
        return game->heard;
    }
    // What a second login brings while the game runs.
    static void getPackageAgain(const std::string& tests) {
        manager().setRemoteConfig(JSONObject::read<RemoteConfigPackage>(JSONObject(
            R"({"entries": [{"key": "spade", "configLines": [
                {"key": "price", "dataType": 1, "intValue": 30}]}], )" +
            tests + "}")));
    }
    static std::string test(AbTestAudience audience, int share,
                            const std::string& variants = half) {
        return fmt::format(
            R"("activeTests": [{{"testId": "cheap", "audience": {}, "maxAudience": {},
                               "variants": [{}]}}])",
            static_cast<int>(audience), share, variants);
    }
    static RemoteConfigManager& manager() { return RemoteConfigManager::Instance(); }
    static int price() { return RemoteConfig::getInt("spade", "price"); }
};

TEST_F(RemoteAbTestsTest, APlayerIsDrawnOnceAndKeepsHisVariant) {
    std::string forNew = test(AbTestAudience::NewPlayersOnly, 30);
    EXPECT_THAT(start(forNew, 0, false), IsEmpty());
    EXPECT_EQ(price(), 20);

    EXPECT_THAT(start(forNew, 30), ElementsAre("start cheap half", "cheap half"));
    EXPECT_EQ(price(), 10);
    EXPECT_EQ(RemoteConfig::getString("spade", "name"), "Digger") << "a test changes no types";
    EXPECT_THAT(start(forNew, 99, false), ElementsAre("cheap half"));
    EXPECT_EQ(price(), 10);

    EXPECT_THAT(start(R"("finishedTests": ["cheap"])"), IsEmpty());
    EXPECT_EQ(price(), 20);
    EXPECT_THAT(start(forNew, 31), ElementsAre("start cheap skip", "cheap skip"));
    EXPECT_THAT(start(forNew, 0), ElementsAre("cheap skip"));
    EXPECT_EQ(price(), 20);
    EXPECT_FALSE(manager().getTestVariantInfo("cheap"));
}

TEST_F(RemoteAbTestsTest, WhoLogsInAgainKeepsWhatHeWasDrawnFor) {
    for (AbTestAudience audience : {AbTestAudience::AllPlayers, AbTestAudience::StagedRollout}) {
        std::string cheap = test(audience, 100);
        start(R"("activeTests": [])");
        getPackageAgain(cheap);
        EXPECT_EQ(price(), 30) << "nobody is drawn in the middle of a game";
        start(cheap);
        getPackageAgain(cheap);
        EXPECT_EQ(price(), 10);
        start(R"("finishedTests": ["cheap"])");
    }
}

TEST_F(RemoteAbTestsTest, ARolloutGrowsAndNobodyLosesIt) {
    auto rollout = [&](int share) { return test(AbTestAudience::StagedRollout, share); };
    EXPECT_THAT(start(rollout(29), 30), IsEmpty());
    EXPECT_EQ(price(), 20);
    start(rollout(30), 99);
    EXPECT_EQ(price(), 10) << "his draw of the first time counts";
    start(test(AbTestAudience::StagedRollout, 100, fmt::format("{0}, {0}", half)));
    EXPECT_EQ(price(), 20) << "which one?";
}

TEST_F(RemoteAbTestsTest, TestsWaitForThePackage) {
    LogCapture log;
    auto game = std::make_shared<Game>();
    manager().initAbTests(game);
    EXPECT_TRUE(log.has("[Remote config]"));
    EXPECT_FALSE(manager().isAbTestsActive()) << "it can be called again";
}

TEST_F(RemoteAbTestsTest, ATesterLeavesATest) {
    if (!UBuild::isDebugBuild()) {
        GTEST_SKIP() << "players have no panel";
    }
    start(test(AbTestAudience::AllPlayers, 100));
    Object::create("test panel").add<UGameTestDevice>().widgets = {
        std::make_shared<RemoteAbTestsGameTest>()};
    step();
    step();
    clickOn("Test");
    clickOn("Active Widget");
    clickOn("Remote AB tests");
    EXPECT_TRUE(developerGui().placeOf("- cheap: half"));
    clickOn("Show Config");
    EXPECT_TRUE(developerGui().placeOf("spade/name: Digger (string)"));
    clickOn("Test");
    clickOn("cheap");
    clickOn("Stop cheap");
    EXPECT_THAT(manager().getActiveTests(), IsEmpty());
    EXPECT_FALSE(developerGui().placeOf("Stop cheap"));
}

} // namespace
} // namespace bootstrap
