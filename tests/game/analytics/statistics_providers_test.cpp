#include "engine/objects/messages.h"
#include "engine/services/files.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "framework/native/anr_check.h"
#include "framework/native/sdk_callbacks.h"
#include "framework/storage/key_value.h"
#include "game/analytics/statistics2_adjust.h"
#include "game/analytics/statistics2_appmetrica.h"
#include "game/analytics/statistics2_appsflyer.h"
#include "game/analytics/statistics2_devtodev.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct PlugIn final : JavaBridge {
    bool hasClass(const std::string&) override { return true; }
    bool hasMethod(const std::string&, const std::string&, const std::string&) override {
        return true;
    }
    void callVoid(const std::string&, const std::string&, const std::string& argument) override {
        heard.push_back(argument);
    }
    std::vector<std::string> take() { return std::exchange(heard, {}); }
    std::vector<std::string> heard;
};

class StatisticsProvidersTest : public EngineTest {
public:
    StatisticsProvidersTest() { start(); }
    // Preferences stay.
    void start() {
        resetProcess();
        seedGlobalRandom(1);
        platform().java = plugIn;
        platform().preferences = std::make_shared<Preferences>(files, "preferences");
        KeyValue::setPrefix("tillowmere");
    }
    void reply(const char* parcel) {
        sendMessage(SdkCallbacks::GAME_OBJECT_NAME, "onParcelCallback", std::string(parcel));
        step();
        step();
    }

    std::shared_ptr<MemoryFiles> files = std::make_shared<MemoryFiles>();
    std::shared_ptr<PlugIn> plugIn = std::make_shared<PlugIn>();
    RealMoneyPayment payment{"coins_10", InAppPrice{*Decimal::parse("0.99"), "USD"}, "Coins",
                             "store-7"};
};

TEST_F(StatisticsProvidersTest, AppMetricaHearsOfEachTransactionOnce) {
    for (int run = 0; run < 2; ++run) {
        start();
        Statistics2_AppMetrica provider({.apiKey = "key"});
        provider.logRealMoneyPayment(payment, nullptr);
        provider.logRealMoneyPayment(payment, nullptr);
        EXPECT_EQ(plugIn->take().size(), run == 0 ? 2U : 0U) << "the payment and its event";
    }
}

TEST_F(StatisticsProvidersTest, DirectEventsNeedAProviderThatHasBegun) {
    Statistics2_AppMetrica::logDirectEvent("Gift");
    {
        Statistics2_AppMetrica provider({.apiKey = "key"});
        Statistics2_AppMetrica::logDirectEvent("Gift");
        EXPECT_THAT(plugIn->take(), IsEmpty());
        provider.performInit();
        provider.performInit();
        Statistics2_AppMetrica::logDirectEvent("Gift");
        EXPECT_EQ(plugIn->take().size(), 2U);
    }
    Statistics2_AppMetrica::logDirectEvent("Gift");
    EXPECT_THAT(plugIn->take(), IsEmpty());
}

TEST_F(StatisticsProvidersTest, AdjustGetsOnlyWhatHasAToken) {
    std::vector<std::string> heard;
    Statistics2_Adjust provider(
        {.events = {{"Open Level", {"t1"}}, {"Close", {"", true}}},
         .automaticDelivery = false,
         .sdk = [&](const SdkParcel& parcel) { heard.push_back(parcel.toJSON().ToString()); }});
    heard.clear();
    StatisticsParameters parameters{{"loses", 1}};
    provider.logEvent("Open Level", &parameters);
    provider.logRealMoneyPayment(payment, nullptr);
    Statistics2_Adjust::logDirectEvent("Unknown");
    EXPECT_THAT(heard, IsEmpty());
    Statistics2_Adjust::logDirectEvent("Open Level", &parameters);
    Statistics2_Adjust::logDirectEvent("Close", nullptr, JSONObject(R"({"from":"test"})"));
    EXPECT_THAT(
        heard,
        ElementsAre(
            R"({"method":"Event","arguments":{"token":"t1"},"data":{"list":[{"key":"loses","type":1,"value":1}]}})",
            R"({"method":"Event","arguments":{"from":"test","token":""}})"));
}

TEST_F(StatisticsProvidersTest, InvitationsAndPushTokensComeLateOrNotAtAll) {
    LogCapture log;
    std::vector<std::string> answers;
    auto answer = [&](bool success, const OptionalText& text) {
        answers.push_back(success ? *text : "none");
    };
    Statistics2_AppsFlyer::getInviteLink("channel", "campaign", answer);
    EXPECT_THAT(answers, ElementsAre("none"));

    Statistics2_AppsFlyer provider({.inviteTemplate = "t"});
    Statistics2_AppsFlyer::getInviteLink("channel", "campaign", answer);
    Statistics2_DevToDev::setPushTokenCallback(false, answer);
    EXPECT_EQ(answers.size(), 1U);
    reply(R"({"arguments":{"token":"phone-of-the-player"},"data":{"callback":2}})");
    reply(R"({"data":{"callback":1}})");
    EXPECT_THAT(answers, ElementsAre("none", "phone-of-the-player", "none"));
    EXPECT_TRUE(log.has("push token"));
    EXPECT_FALSE(log.has("phone-of-the-player"));
}

TEST_F(StatisticsProvidersTest, DevToDevTellsBothIdsOfAPlayerWhoChanged) {
    for (const char* id : {"first", "second", "second"}) {
        start();
        Statistics2_DevToDev({"app", "secret"}).setUserData({id, 1, 1});
        platform().preferences->save();
    }
    EXPECT_THAT(plugIn->take(),
                ElementsAre(HasSubstr(R"({"userId":"first","level":1})"), HasSubstr("Initialize"),
                            HasSubstr(R"({"userId":"first","newUserId":"second",)"),
                            HasSubstr("Initialize"), HasSubstr(R"({"userId":"second","level":1})"),
                            HasSubstr("Initialize")));
}

TEST_F(StatisticsProvidersTest, DevToDevCanBeLimitedToAShareOfThePlayers) {
    auto isTold = [this](float sampling, int segment) {
        KeyValue::writeInt("Statistics2.DevToDev.segment", segment);
        Statistics2_DevToDev({"app", "secret", sampling}).logLevelUp(2);
        return !plugIn->take().empty();
    };
    EXPECT_TRUE(isTold(0.5f, 50));
    EXPECT_FALSE(isTold(0.5f, 51));
    EXPECT_TRUE(isTold(1, 99));
    isTold(0.5f, 0);
    EXPECT_GT(KeyValue::readInt("Statistics2.DevToDev.segment"), 0) << "drawn once, and kept";
}

TEST_F(StatisticsProvidersTest, TheWatchdogHearsOfEachChangeInElevenLetters) {
    for (const char* message : {"ScL.CLS1", "ScL.CLS1", "", "FirstLoading.finished"}) {
        AnrCheck::setMessage(message);
    }
    EXPECT_THAT(plugIn->take(), ElementsAre("ScL.CLS1", "FirstLoadin"));
    EXPECT_EQ(AnrCheck::shortenName("ChooseLevelScene"), "CLS");
    EXPECT_EQ(AnrCheck::shortenName("loading"), "load");
}

} // namespace
} // namespace game
