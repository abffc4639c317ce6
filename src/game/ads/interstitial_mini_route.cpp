/*
 * Puts an interstitial between a change of scene and its callback, except on the first call in the
 * process, which goes straight on.
 */
#include "game/ads/interstitial_mini_route.h"

#include "engine/values/process_value.h"
#include "game/ads/interstitial_viewer.h"
#include "game/scenes/mini_route.h"

#include <utility>

namespace game {

namespace {

ProcessValue<bool> hasBeenInHub;

} // namespace

void InterstitialMiniRoute::miniRoute(GameScene& /*scene*/, MiniRouteParams& args,
                                      CallbackVoid callback) {
    // The exchange sets the flag and returns its old value, so just one call takes this branch.
    if (!std::exchange(*hasBeenInHub, true)) {
        callback();
        return;
    }
    // The result is ignored: the route goes on whether or not an advertisement was shown.
    InterstitialViewer::showInterstitial(args.hasJustWonLevel
                                             ? InterstitialPlacement::ChooseLevelSceneLevelWin
                                             : InterstitialPlacement::ChooseLevelSceneEnter,
                                         [callback](bool) { callback(); });
}

} // namespace game
