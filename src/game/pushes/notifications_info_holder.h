#pragma once

#include "game/pushes/push_notification.h"

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

namespace game {

// When a reminder comes, in milliseconds.
struct PushInfoParams {
    std::int64_t interval = 0; // from now
    int taskId = 0;            // of what is built

    int repeatTimes = 0;
    std::int64_t pushInterval = 0; // between two
    std::int64_t repeatDiff = 0;   // by which the push server may vary it
};

// One wording. Title and text are keys of the translations.
struct VariantInfo {
    std::string_view variantId;
    std::string_view text;
    std::string_view title = {};
};

// A kind of reminder.
struct PushInfo {
    std::string_view pushId;
    PushNotification::NightMode nightMode;
    std::vector<VariantInfo> unnamedVariants;
    std::vector<VariantInfo> namedVariants = {}; // for players whose name is known
    PushInfoParams pushInfoParams = {};          // unless whoever plans it knows better
};

struct NotificationsInfoHolder {
    static std::span<const PushInfo> all();
    static const PushInfo& get(std::string_view pushId);
};

} // namespace game
