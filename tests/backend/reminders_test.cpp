// What a player's phone is to remind him of, as the push server is asked for it on his first day.
#include "backend/started_game.h"
#include "engine/objects/messages.h"
#include "engine/services/phone.h"
#include "framework/native/sdk_callbacks.h"
#include "game/lives/life_manager.h"
#include "game/player/change_nickname_action.h"
#include "game/pushes/push_notifications_manager.h"
#include "support/recorded.h"

#include <fmt/chrono.h>

namespace backend {
namespace {

// A phone that can be reached by the token "phone".
struct Phone final : JavaBridge {
    bool hasClass(const std::string&) override { return true; }
    bool hasMethod(const std::string&, const std::string&, const std::string&) override {
        return true;
    }
    void callVoid(const std::string&, const std::string&, const std::string& text) override {
        if (text.find("SetPushTokenCallback") != std::string::npos) {
            waiting = JSONObject(text).getObject("arguments")->getInt("callback");
        }
    }
    void answer() const {
        sendMessage(SdkCallbacks::GAME_OBJECT_NAME, "onParcelCallback",
                    R"({"data":{"callback":)" + std::to_string(waiting) +
                        R"(},"arguments":{"token":"phone"}})");
    }
    int waiting = 0;
};

class RemindersTest : public StartedGame {
public:
    RemindersTest() {
        web = std::make_shared<BadConnection>(
            [this](const WebRequest& request) {
                if (request.url.find("Push/") != std::string::npos) {
                    note(request.url, JSONObject(request.body));
                }
                return server.answer(request.url.substr(0, request.url.find('?')), request.body,
                                     TimeUtilsMS::DeviceNow());
            },
            chance);
        web->isGood = true;
        constexpr std::int64_t eightInTheMorning = 1'700'035'200'000;
        clock.setUtcMilliseconds(eightInTheMorning);
    }
    void connectPhone() override { platform().java = phone; }

    static std::string at(std::int64_t time) {
        return fmt::format("{:%a %d %b %H:%M}", TimeUtilsMS::timestampToDateTime(time));
    }
    static double hours(std::int64_t milliseconds) {
        return static_cast<double>(milliseconds) / 3'600'000;
    }
    // What came before is over; nothing runs between the title and what it tells of.
    void happens(const char* what, int hoursLater = 0) {
        pass(1);
        clock.pass(hoursLater * 3600);
        text += fmt::format("\n{}  {}\n", at(TimeUtilsMS::Now()), what);
    }

    void note(const std::string& url, const JSONObject& body) {
        if (url.find("/cancelPush/") != std::string::npos) {
            text += fmt::format("    no {}\n", body.getString("pushTypeId").value());
            return;
        }
        EXPECT_EQ(body.getArray("tokens")->ToString(), R"(["gp::phone"])");
        JSONArray pushes = body.getArray("pushes").value();
        for (int i = 0; i < pushes.Count(); ++i) {
            JSONObject push = pushes.getObject(i).value();
            text += fmt::format("    {}  {}", at(push.getLong("nextPushUTC")),
                                push.getString("pushTypeId").value());
            if (int repeat = push.getInt("repeat")) {
                text += fmt::format(", {} times more every {} h, give or take {} h", repeat,
                                    hours(push.getLong("repeatInterval")),
                                    hours(push.getLong("repeatDiff")));
            }
            text += fmt::format(" (night: {})\n", push.getString("nightMode").value());
            JSONArray contents = push.getArray("contents").value();
            for (int k = 0; k < contents.Count(); ++k) {
                JSONObject content = contents.getObject(k).value();
                OptionalText title = content.getString("title");
                text += fmt::format("        {:7} {}{}\n", content.getString("variantId").value(),
                                    title ? *title + " | " : "", content.getString("text").value());
            }
        }
    }

    std::shared_ptr<Phone> phone = std::make_shared<Phone>();
    std::string text;
};

TEST_F(RemindersTest, OfAFirstDay) {
    happens("He starts the game, and logs in twice before the phone's token comes");
    startGame();
    PushNotificationsManager::scheduleNotificationsOnAppLaunch();
    phone->answer();

    happens("He says that he is Robin");
    ChangeNicknameAction named;
    named.nickname = "Robin";
    ApiPendingActions::Instance().addAction(named);

    happens("The car is repaired within an hour; then he pays for it to be ready at once");
    PushNotificationsManager::scheduleConstructionNotification(
        {.interval = TimeUtilsMS::hours(1), .taskId = 14});
    pass(1);
    PushNotificationsManager::cancelConstructionPushNotification(14);

    happens("He loses his last life");
    while (LifeManager::Instance().useLife()) {
    }
    happens("Two hours later he has some again", 2);
    pass(2);

    happens("He wins unlimited lives for three hours");
    PushNotificationsManager::scheduleUnlimitedLivesNotification(
        {.interval = TimeUtilsMS::hours(2)});
    happens("He turns the wheel");
    PushNotificationsManager::scheduleDailyBonusNotification();
    happens("He watches a video for coins");
    PushNotificationsManager::scheduleCoinsPopUpRewardedNotification();

    happens("In the evening he starts the game again", 8);
    endGame();
    startGame();
    phone->answer();
    pass(2);

    expectRecorded("tests/backend/reminders.txt", text);
}

} // namespace
} // namespace backend
