#pragma once

#include "engine/frame/task.h"
#include "engine/values/ordered_map.h"
#include "game/fwd.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace game {

// One wording of a reminder, as it is shown.
struct PushDisplayVariant {
    std::string variantId;
    std::string title;
    std::string text;
};

struct PushDeliveryConfig {
    std::int64_t firstPushTime = 0; // by the device's clock
    int totalPushes = 1;
    std::int64_t repeatInterval = 0; // milliseconds
};

// Reminders that the phone shows by itself, without a server. This game never starts them: its own are
// planned by the push server, which the PushNotificationsManager asks.
//
// What is planned or cancelled before the phone may show anything waits until then. What is planned
// replaces what was planned of its category.
struct OfflinePushNotifications {
    using Scheduled = OrderedMap<std::string, std::vector<int>>;

    static Task<> init();

    // Each time one of the wordings, by chance.
    static void schedulePush(const std::string& pushCategory,
                             std::vector<PushDisplayVariant> variants, PushDeliveryConfig config);
    static void cancelPush(const std::string& pushCategory);
    static bool isScheduled(const std::string& pushCategory);
    // The phone's numbers of all, by category; nothing before `init`.
    static const Scheduled* scheduled();

    // By which the player has opened the game.
    struct Opened {
        std::string pushCategory;
        std::string variantId;
    };
    static const std::optional<Opened>& openedFromPush();

    // For testers: they come after 3, 6, 9 … seconds. Only in debug builds.
    static constexpr const char* PUSH_DEBUG_KEY = "push.debug";
    static bool isPushDebugMode();
};

} // namespace game
