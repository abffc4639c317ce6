#pragma once

#include "game/scenes/messages/message_pop_up.h"

#include <cstdint>

// The simple questions and notices of the game. Some remember when they were asked, so that the flows
// which show them know when to ask again.

namespace game {

struct NoInternetPopUp {
    static void createWithRetry(GameScene& parent, CallbackVoid onRetry, CallbackVoid onClose,
                                PopUp::Callback<MessagePopUp> callback = {});
    static void createWithCancel(GameScene& parent, CallbackVoid onClose,
                                 PopUp::Callback<MessagePopUp> callback = {});
};

// Whether the player would like reminders.
struct NotificationPopUp {
    static void create(GameScene& parent, CallbackVoid onYes, CallbackVoid onNo);
};

struct ResetProgressConfirmationPopUp {
    static void create(GameScene& parent, CallbackVoid onYes, CallbackVoid onNo);
};

// There is no more of the game yet.
struct InWorkPopUp {
    static void create(GameScene& parent, CallbackVoid onClose = {},
                       PopUp::Callback<MessagePopUp> callback = {});
};

struct RateGamePopUp {
    static void create(GameScene& parent, CallbackVoid onClose, CallbackVoid onRateClick,
                       PopUp::Callback<MessagePopUp> callback = {});
    static void markShown();
    static void markRated();
    static bool isRated();
    static std::int32_t getLastShownLaunch(); // 0 for never
};

struct LikeGamePopUp {
    static void create(GameScene& parent, CallbackVoid onClose, CallbackVoid onLikeClick,
                       PopUp::Callback<MessagePopUp> callback = {});
    static void markShown();
    static void markLiked();
    static bool isShown();
    static bool isLiked();
};

struct InviteFriendsPopUp {
    // Counts as shown from then on.
    static void create(GameScene& parent, CallbackVoid onClick, CallbackVoid onClose);
    static void markShown();
    static void markInvited();
    static bool isInvited();
    static std::int32_t getLastShownLaunch(); // 0 for never
};

} // namespace game
