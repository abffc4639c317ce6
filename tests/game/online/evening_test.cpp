#include "../player/api_fixture.h"
#include "engine/services/phone.h"
#include "engine/services/resources.h"
#include "engine/values/text.h"
#include "game/economy/payments_manager.h"
#include "game/level/main_level_info_extra.h"
#include "game/online/analytics_manager.h"
#include "game/online/first_session.h"
#include "game/online/statistics2.h"
#include "game/online/statistics2_facebook.h"
#include "game/online/statistics_providers.h"
#include "match3/board/level/level_info.h"

#include <fmt/format.h>

#include <cstdlib>
#include <fstream>
#include <sstream>

namespace game {
namespace {

// The path is relative, so the test has to run from the directory that holds tests.
constexpr const char* recorded = "tests/game/online/evening.txt";

// All that leaves the game for analytics, a line each: who gets it, what, and with which parameters.
struct Outside {
    std::string text;

    void add(const std::string& to, const std::string& what, const std::string& arguments,
             const std::string& parameters = {}) {
        // The receiver is padded to nine columns, and the other three parts follow each other
        // without a gap. Callers therefore bring their own leading blank: " 4.99USD" after
        // "purchase" gives "purchase 4.99USD".
        text += fmt::format("{:9} {}{}{}\n", to, what, arguments, parameters);
    }
};

// It says yes to every class and method asked for, so that no caller takes the Java side to be
// missing. The calls arrive as one JSON parcel with a method name, and with "arguments" and a
// "data" list where there are any.
struct PlugIn final : JavaBridge {
    explicit PlugIn(Outside& outside) : outside(outside) {}
    bool hasClass(const std::string&) override { return true; }
    bool hasMethod(const std::string&, const std::string&, const std::string&) override {
        return true;
    }
    void callVoid(const std::string& className, const std::string&,
                  const std::string& argument) override {
        JSONObject parcel(argument);
        std::string parameters;
        if (std::optional<JSONObject> data = parcel.getObject("data")) {
            JSONArray list = data->getArray("list").value();
            for (int i = 0; i < list.Count(); ++i) {
                JSONObject pair = list.getObject(i).value();
                // A pair of type 1 holds a whole number, any other is read as a string.
                std::string value = pair.getInt("type") == 1 ? std::to_string(pair.getInt("value"))
                                                             : pair.getString("value").value();
                parameters += " " + pair.getString("key").value() + "=" + value;
            }
        }
        std::optional<JSONObject> arguments = parcel.getObject("arguments");
        // The cut falls two places after the last slash, so the first letter of the class name
        // goes too: "a/b/XName" becomes "Name". Without a slash, npos + 2 wraps round to 1, and
        // again just the first letter is lost.
        outside.add(className.substr(className.rfind('/') + 2), parcel.getString("method").value(),
                    arguments ? " " + arguments->ToString() : "", parameters);
    }
    // This refers to the text in the fixture, so nobody may call the bridge once the fixture is
    // gone. The same holds for Network and Counter.
    Outside& outside;
};

struct Network final : SocialSdk {
    explicit Network(Outside& outside) : outside(outside) {}
    bool isInitialised() override { return true; }
    void logEvent(const std::string& name, std::optional<float> sum,
                  const JsonMap& values) override {
        outside.add("Facebook", name, sum ? fmt::format(" sum={}", *sum) : "", textOf(values));
    }
    void logPurchase(float amount, const std::string& currency, const JsonMap& values) override {
        outside.add("Facebook", "purchase", fmt::format(" {}{}", amount, currency), textOf(values));
    }
    // Each pair becomes " key=value" in the order of the map. Values are written as JSON, so a
    // string keeps its quotes and can be told from a number. Counter uses it too, which makes both
    // services read alike.
    static std::string textOf(const JsonMap& values) {
        std::string text;
        for (const auto& [key, value] : values) {
            text += " " + key + "=" + writeJson(value);
        }
        return text;
    }
    Outside& outside;
};

struct Counter final : EngineAnalytics {
    explicit Counter(Outside& outside) : outside(outside) {}
    // The blank at the end of "user " parts it from the id, since add puts none there.
    void setUserId(const std::string& id) override { outside.add("Engine", "user ", id); }
    void recordEvent(const std::string& name, const JsonMap& values) override {
        outside.add("Engine", name, Network::textOf(values));
    }
    Outside& outside;
};

class EveningTest : public ApiTest {
public:
    EveningTest() {
        platform().java = std::make_shared<PlugIn>(outside);
        platform().social = std::make_shared<Network>(outside);
        platform().analytics = std::make_shared<Counter>(outside);
        platform().resources->replace("settings.json", R"({ "facebookAppId": "f",
            "devToDevAppId": "d", "devToDevKey": "secret", "appsFlyerKey": "a" })");
    }
    // Apart from its id and the help given, a level is the same bare one each time, so differences
    // between two recorded level events come from those or from the call itself.
    static MainLevelInfoExtra level(int id, LevelAssistanceType help = LevelAssistanceType::None) {
        auto info =
            std::make_shared<LevelInfo>(id, JSONObject(R"({"version":"v1","tasks":{}})"), 1);
        return {info, help};
    }
    void chapter(const char* title) { outside.text += fmt::format("\n{}\n", title); }

    Outside outside;
};

// An analyst can read it, and sees in the file what a change does to each service. After a wanted
// change, REWRITE=1 writes it anew.
TEST_F(EveningTest, IsToldAsItIsRecorded) {
    Statistics2_Facebook::onSdkReady();
    SessionManager::init();
    // This assigns where the chapters append: whatever the two calls above have sent is dropped,
    // and the record begins here.
    outside.text = "The game starts\n";
    initStatistics();
    FirstSession::init();
    FirstSession::logFirstSessionStep(FirstSessionEvent::OpenGame);

    chapter("A player logs in");
    ASSERT_TRUE(logIn());
    Statistics2::setPlayerContext({"p1", 3, 1});
    AnalyticsManager& analytics = AnalyticsManager::Instance();
    analytics.init();

    chapter("He wins the first level");
    analytics.logOpenLevel(level(1));
    analytics.logLevelWin(level(1));
    Statistics2::logLevelUp(2);

    chapter("The second one is hard, and then made easier");
    analytics.logOpenLevel(level(2));
    analytics.logStartingBoosterUsage(level(2), {Booster::Start_Moves5, Booster::Start_Super});
    analytics.logNoMoreMoves(level(2), 1);
    analytics.logInnerMoneyPayment("moves5", 1, 900, PaymentCurrency::Coins,
                                   {RefererCategory::AdditionalMovesPopUp, "2"});
    analytics.logLevelLose(level(2), AnalyticsManager::LoseType::NoMoves);
    // It has the same id as the level just lost, so that the record shows what the help alone
    // changes.
    MainLevelInfoExtra easier = level(2, LevelAssistanceType::Probability1Fruit20);
    analytics.logOpenLevel(easier);
    analytics.logLevelBoosterUsage(easier, Booster::Bomb);
    analytics.logLevelWin(easier);

    chapter("He refuses an offer, and buys another one");
    PurchaseReferer shop{RefererCategory::ChooseLevelScene, ""};
    InAppProduct coins{"coins5", {499, "USD"}, PaymentCategory::Coins};
    analytics.logOpenCoinsPopup(shop);
    analytics.logRealMoneyPaymentInitiated(coins, shop);
    analytics.logRealMoneyPaymentCancel(coins, shop);
    analytics.logRealMoneyPaymentInitiated(coins, shop);
    analytics.logRealMoneyPayment(coins, shop, "store-7");
    analytics.logCloseCoinsPopup(shop);

    chapter("He restores the farm, and watches a video");
    analytics.logStartTask(3);
    analytics.logInnerCurrencyUsage(50, PaymentCurrency::Coins, {RefererCategory::MapTasks, "3"});
    analytics.logRewardedVideo(RewardedVideoReferrer::Lives,
                               AnalyticsManager::RewardedVideoAction::Start);
    Statistics2::logFlowPoint("TutorialFinished", "12");
    Statistics2::logAhaMoment();

    chapter("What the game's own server heard of the levels");
    // The list of requests is gone through just once, so those still under way have to be sent
    // before the loop.
    settle();
    for (const WebRequest& request : web->requests) {
        // Of the requests, the level events alone are kept, and of their bodies just "data"; the
        // rest would make the record change with things that are no analytics.
        if (request.url.find("/play/level-event/") != std::string::npos) {
            outside.text += JSONObject(request.body).getObject("data")->ToString() + "\n";
        }
    }

    // The flag depends on the build. Both values become 1 in the text, so that one recorded file
    // serves every build.
    engine::replaceAll(outside.text, "\"isDebug\":0", "\"isDebug\":1"); // as in release builds
    // It is enough that the variable exists, whatever its value. The stream is a temporary and
    // closes at the end of its statement, so the file is complete when it is read below, and a run
    // that rewrites compares the text with itself.
    if (std::getenv("REWRITE")) {
        std::ofstream(recorded) << outside.text;
    }
    std::ostringstream expected;
    // If the file can't be opened, nothing is copied and the expected text stays empty, so the
    // comparison fails and shows the whole session.
    expected << std::ifstream(recorded).rdbuf();
    EXPECT_EQ(outside.text, expected.str());
}

} // namespace
} // namespace game
