#pragma once

#include "framework/json/json_object.h"
#include "game/fwd.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game {

// One wording of a reminder.
struct NotificationContent : JSONSupport {
    std::string varId;
    OptionalText title;
    std::string text;

    JSONObject toJSON() const override;
};

// A reminder that the push server sends to the phone when its time comes.
struct PushNotification : JSONSupport {
    enum class NightMode { morning, deliver, cancel };

    std::string pushTypeId; // a newer one of the same type replaces it
    std::vector<std::string> platforms;
    std::vector<NotificationContent> contents;
    std::int64_t nextPushUTC = 0;
    int timezone = 0; // minutes
    NightMode nightMode = NightMode::morning;
    int repeat = 0;
    std::int64_t repeatInterval = 0;
    std::int64_t repeatDiff = 0;

    JSONObject toJSON() const override;
};

} // namespace game
