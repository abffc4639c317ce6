#include "game/pushes/offline_push_notifications.h"

#include "engine/objects/messages.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "framework/native/sdk_callbacks.h"
#include "framework/storage/secured_key_value.h"
#include "framework/time/time_utils.h"
#include "game/pushes/push_notifications.h"
#include "support/engine_test.h"

#include <fmt/format.h>

namespace game {
namespace {

struct Phone final : Notifications, JavaBridge {
    std::vector<std::string> done;
    std::optional<Opened> opened;
    int last = 0;

    std::optional<int> schedule(const Notification& shown, double seconds) override {
        done.push_back(fmt::format("{} {} in {}", ++last, shown.text, seconds));
        return last;
    }
    void cancel(int number) override { done.push_back(fmt::format("no {}", number)); }
    std::optional<Opened> openedBy() override { return opened; }

    bool hasClass(const std::string&) override { return true; }
    bool hasMethod(const std::string&, const std::string&, const std::string&) override {
        return true;
    }
    void callVoid(const std::string&, const std::string&, const std::string&) override {}
};

struct Stored final : IJsonSupportRead {
    std::string text;
    void fromJSON(const JSONObject& json) override { text = json.ToString(); }
};

class OfflinePushNotificationsTest : public EngineTest {
public:
    OfflinePushNotificationsTest() { start(); }
    void start() {
        platform().notifications = phone;
        platform().java = phone;
        SdkCallbacks::init();
        PushNotifications::init();
        OfflinePushNotifications::init();
        settle();
    }
    void permit() {
        sendMessage(SdkCallbacks::GAME_OBJECT_NAME, "onParcelCallback",
                    R"({"data":{"callback":1},"arguments":{"token":"T"}})");
        for (int i = 0; i < 5; ++i) {
            step(0);
        }
    }
    static void plan(const char* text, int times) {
        OfflinePushNotifications::schedulePush("lives", {{"v1", "", text}},
                                               {.firstPushTime = TimeUtilsMS::DeviceNow() + 10'000,
                                                .totalPushes = times,
                                                .repeatInterval = 5'000});
    }
    std::vector<std::string> takeDone() { return std::exchange(phone->done, {}); }

    std::shared_ptr<Phone> phone = std::make_shared<Phone>();
};

TEST_F(OfflinePushNotificationsTest, WhatIsPlannedWaitsForThePhoneAndReplacesItsCategory) {
    using Done = std::vector<std::string>;
    plan("old", 1);
    plan("new", 3);
    EXPECT_EQ(takeDone(), Done());
    permit();
    EXPECT_EQ(takeDone(),
              (Done{"1 old in 10", "no 1", "2 new in 10", "3 new in 15", "4 new in 20"}));
    clock.pass(12);
    OfflinePushNotifications::schedulePush("late", {{"v1", "", "late"}}, {.firstPushTime = 1});
    EXPECT_EQ(takeDone(), Done()) << "its time has passed";

    // The next start knows what the last one has planned.
    std::shared_ptr<Preferences> kept = platform().preferences;
    settle();
    EXPECT_EQ(SecuredKeyValue::read<Stored>("offline.pushes")->text,
              R"({"pushes":[{"pushCategory":"lives","pushIds":["2","3","4"]},)"
              R"({"pushCategory":"late","pushIds":[]}]})");
    resetProcess();
    platform().preferences = kept;
    phone->opened = {2, {"", "new", "lives", R"({"category":"lives","variant":"v1"})"}};
    start();
    EXPECT_TRUE(OfflinePushNotifications::isScheduled("lives"));
    OfflinePushNotifications::cancelPush("lives");
    permit();
    EXPECT_EQ(takeDone(), (Done{"no 2", "no 3", "no 4"}));
    EXPECT_FALSE(OfflinePushNotifications::isScheduled("lives"));
    EXPECT_EQ(OfflinePushNotifications::openedFromPush()->pushCategory, "lives");
}

} // namespace
} // namespace game
