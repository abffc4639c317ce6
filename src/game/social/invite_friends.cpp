#include "game/social/invite_friends.h"

#include "game/hub/launch_pause.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/mini_route.h"
#include "game/social/native_invite_route.h"

#include <climits>
#include <utility>

namespace game {

namespace {

constexpr LaunchPause pauses[] = {{20, 7, 12}, {50, 14, 24}, {100, 24, 44}, {INT_MAX, 54, 54}};

} // namespace

bool InviteFriends::isTimeToShow(const MiniRouteParams& args) {
    return NativeInviteRoute::isAvailable() && !args.freshStart && args.hasJustWonLevel &&
           !args.rateGamePopUpWasJustShown && !args.likePopUpWasJustShown &&
           LevelManager::Instance().playerNextLevel() >= GameStory::Invite_Friends_PopUp_MinLevel &&
           isPauseOver(pauses, InviteFriendsPopUp::getLastShownLaunch(),
                       InviteFriendsPopUp::isInvited());
}

void InviteFriends::miniRouteInvite(GameScene& scene, MiniRouteParams& args,
                                    CallbackVoid callback) {
    if (!isTimeToShow(args)) {
        callback();
        return;
    }
    args.inviteFriendsPopUpWasJustShown = true;
    startRoute(scene, std::move(callback));
}

void InviteFriends::startRoute(GameScene& scene, CallbackVoid callback) {
    InviteFriendsPopUp::create(
        scene,
        [callback] {
            NativeInviteRoute::start(AnalyticsManager::InviteReferrer::InviteFriendsPopup,
                                     callback);
        },
        callback);
}

} // namespace game
