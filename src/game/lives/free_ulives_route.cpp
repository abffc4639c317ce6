/*
 * Decides whether a returning player gets unlimited lives, and gives them. The route either hands
 * control straight to its callback or adds the gift as a pending action and lets the pop-up call
 * back when it is left.
 */
#include "game/lives/free_ulives_route.h"

#include "framework/time/time_utils.h"
#include "game/lives/free_ulives_pop_up.h"
#include "game/lives/life_manager.h"
#include "game/lives/unlimited_lives_gift_action.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/player/api_pending_actions.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"

namespace game {

namespace {

constexpr std::int64_t SINCE_LAST_LAUNCH = TimeUtilsMS::days(3);
constexpr int GIVE_HOURS = 1;

} // namespace

bool FreeULivesRoute::isTimeForULives() {
    // Counted from the start of the last unlimited lives. Somebody away for four days whose last
    // ones began two days ago gets nothing.
    std::int64_t sinceLast =
        TimeUtilsMS::Now() - Api::Instance().currentPlayer().unlimitedLifesStartTime;
    return !LifeManager::Instance().isUnlimitedLives() &&
           LevelManager::Instance().playerNextLevel() >= GameStory::FREE_ULIVES_MIN_LEVEL &&
           Api::Instance().getTimeSinceLastLaunch() > SINCE_LAST_LAUNCH &&
           sinceLast > SINCE_LAST_LAUNCH;
}

void FreeULivesRoute::miniRoute(GameScene& scene, MiniRouteParams&, CallbackVoid callback) {
    // The callback has to run here too, or whatever waits for this route would never go on.
    if (!ApiOnline::isOnline() || !isTimeForULives()) {
        callback();
        return;
    }
    // At once: whoever closes the window over the pop-up has been here, and wouldn't get them again.
    UnlimitedLivesGiftAction given;
    given.gift.unlimitedLivesTime = TimeUtilsMS::hours(GIVE_HOURS);
    ApiPendingActions::Instance().addAction(given);
    FreeUlivesPopUp::create(scene, GIVE_HOURS, callback);
}

} // namespace game
