#include "game/hub/rate_mini_route.h"

#include "framework/device/application_package.h"
#include "framework/native/vantor_native.h"
#include "game/analytics/analytics_manager.h"
#include "game/hub/launch_pause.h"
#include "game/player/game_config.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/scenes/messages/message_pop_ups.h"

#include <climits>

namespace game {

namespace {

constexpr LaunchPause pauses[] = {{20, 4, 9}, {50, 9, 19}, {100, 19, 39}, {INT_MAX, 49, 49}};

} // namespace

bool RateMiniRoute::isRated() { return RateGamePopUp::isRated(); }

bool RateMiniRoute::isTimeToShow(const MiniRouteParams& args) {
    if (!args.hasJustWonLevel ||
        LevelManager::Instance().playerNextLevel() < GameStory::Rate_PopUp_MinLevel ||
        !IsPackageInstalled::hasStorePage(GameConfig::PackageId())) {
        return false;
    }
    return isPauseOver(pauses, RateGamePopUp::getLastShownLaunch(), isRated());
}

void RateMiniRoute::miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback) {
    if (!isTimeToShow(args)) {
        callback();
        return;
    }
    args.rateGamePopUpWasJustShown = true;
    startRateRoute(scene, std::move(callback));
}

void RateMiniRoute::startRateRoute(GameScene& scene, CallbackVoid callback) {
    RateGamePopUp::markShown();
    using Step = AnalyticsManager::RateType;
    auto log = [](Step step) { AnalyticsManager::Instance().logRateGameAction(step); };
    if (VantorNative::tryToShowNativeReview()) {
        log(Step::Native_Rate_Opened);
        callback();
        return;
    }
    log(Step::Rate_Promt_Opened);
    RateGamePopUp::create(scene, callback, [log, callback] {
        log(Step::Rate_Clicked);
        RateGamePopUp::markRated();
        IsPackageInstalled::openStore(GameConfig::PackageId(),
                                      IsPackageInstalled::OpenMode::Review);
        callback();
    });
}

} // namespace game
