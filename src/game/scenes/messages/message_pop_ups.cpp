#include "game/scenes/messages/message_pop_ups.h"

#include "framework/storage/key_value.h"
#include "framework/texts/translation.h"
#include "game/player/api.h"
#include "game/player/player.h"

#include <algorithm>

namespace game {

namespace {

constexpr const char* rateShown = "rate.shown";
constexpr const char* rateLiked = "rate.liked";
constexpr const char* likeShown = "like.shown";
constexpr const char* likeLiked = "like.liked";
constexpr const char* inviteShown = "invite.shown";
constexpr const char* inviteInvited = "invite.invited";

// Never 0, which stands for never.
std::int32_t thisLaunch() { return std::max(Api::Instance().currentPlayer().launch, 1); }

} // namespace

void NoInternetPopUp::createWithRetry(GameScene& parent, CallbackVoid onRetry, CallbackVoid onClose,
                                      PopUp::Callback<MessagePopUp> callback) {
    MessagePopUp::createPopUp(
        parent, "NoInternetPopUp",
        {.buttonTitle = Translation::_("Retry"), .onClose = onClose, .onButtonClick = onRetry},
        callback);
}

void NoInternetPopUp::createWithCancel(GameScene& parent, CallbackVoid onClose,
                                       PopUp::Callback<MessagePopUp> callback) {
    MessagePopUp::createPopUp(
        parent, "NoInternetPopUp",
        {.buttonTitle = Translation::_("OK"), .onClose = onClose, .onButtonClick = onClose},
        callback);
}

void NotificationPopUp::create(GameScene& parent, CallbackVoid onYes, CallbackVoid onNo) {
    MessagePopUp::createPopUp(parent, "NotificationPopUp",
                              {.onClose = onNo, .onYes = onYes, .onNo = onNo});
}

void ResetProgressConfirmationPopUp::create(GameScene& parent, CallbackVoid onYes,
                                            CallbackVoid onNo) {
    MessagePopUp::createPopUp(parent, "ResetProgressConfirmationPopUp",
                              {.onClose = onNo, .onYes = onYes, .onNo = onNo});
}

void InWorkPopUp::create(GameScene& parent, CallbackVoid onClose,
                         PopUp::Callback<MessagePopUp> callback) {
    MessagePopUp::createPopUp(parent, "InWorkPopUp", {.onClose = onClose, .onButtonClick = onClose},
                              callback);
}

void RateGamePopUp::create(GameScene& parent, CallbackVoid onClose, CallbackVoid onRateClick,
                           PopUp::Callback<MessagePopUp> callback) {
    MessagePopUp::createPopUp(parent, "RateGamePopUp",
                              {.onClose = onClose, .onButtonClick = onRateClick}, callback);
}
void RateGamePopUp::markShown() { KeyValue::writeInt(rateShown, thisLaunch()); }
void RateGamePopUp::markRated() { KeyValue::writeInt(rateLiked, 1); }
bool RateGamePopUp::isRated() { return KeyValue::readInt(rateLiked) > 0; }
std::int32_t RateGamePopUp::getLastShownLaunch() { return KeyValue::readInt(rateShown); }

void LikeGamePopUp::create(GameScene& parent, CallbackVoid onClose, CallbackVoid onLikeClick,
                           PopUp::Callback<MessagePopUp> callback) {
    MessagePopUp::createPopUp(parent, "LikeGamePopUp",
                              {.onClose = onClose, .onYes = onLikeClick, .onNo = onClose},
                              callback);
}
void LikeGamePopUp::markShown() { KeyValue::writeInt(likeShown, 1); }
void LikeGamePopUp::markLiked() { KeyValue::writeInt(likeLiked, 1); }
bool LikeGamePopUp::isShown() { return KeyValue::readInt(likeShown) > 0; }
bool LikeGamePopUp::isLiked() { return KeyValue::readInt(likeLiked) > 0; }

void InviteFriendsPopUp::create(GameScene& parent, CallbackVoid onClick, CallbackVoid onClose) {
    markShown();
    MessagePopUp::createPopUp(parent, "InviteForCoinsPopUp",
                              {.onClose = onClose, .onButtonClick = onClick});
}
void InviteFriendsPopUp::markShown() { KeyValue::writeInt(inviteShown, thisLaunch()); }
void InviteFriendsPopUp::markInvited() { KeyValue::writeBool(inviteInvited, true); }
bool InviteFriendsPopUp::isInvited() { return KeyValue::readBool(inviteInvited); }
std::int32_t InviteFriendsPopUp::getLastShownLaunch() { return KeyValue::readInt(inviteShown); }

} // namespace game
