#include "game/scenes/cross_promo/cross_promo_route.h"

#include "engine/values/process_value.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "framework/values/random.h"
#include "game/player/api.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/scenes/cross_promo/cross_promo_pop_up.h"
#include "game/scenes/widgets/web_sprite.h"

#include <algorithm>
#include <array>
#include <functional>

namespace game {

namespace {

constexpr std::int64_t timeBetweenPopUps = TimeUtilsMS::hours(36);
constexpr const char* popUpTimestamp = "CrossPromoPopUpTimestamp";
constexpr const char* frennickShowed = "CrossPromoFrennickShowed";
constexpr std::string_view frennick = "frennick";

struct CustomRoute {
    std::string_view customId;
    const char* popUp;
};
constexpr std::array customRoutes{CustomRoute{"lusmere", "LusmereCrossPromoPopUp"},
                                  CustomRoute{"tavrel", "TavrelCrossPromoPopUp"},
                                  CustomRoute{"drovik", "DrovikCrossPromoPopUp"},
                                  CustomRoute{frennick, "FrennickCrossPromoPopUp"}};

ProcessValue<bool> promoShown;

const CustomRoute* routeOf(const PromoGamePtr& game) {
    const auto* found =
        std::ranges::find(customRoutes, game->customId.value_or(""), &CustomRoute::customId);
    return found == customRoutes.end() ? nullptr : found;
}

// Opens the pop-up of the first of these games that has one and isn't installed. Answers whether there
// is such a game: then the callback will be called.
bool showFirst(GameScene& scene, const std::vector<PromoGamePtr>& games, const CallbackVoid& shown,
               const CallbackVoid& callback) {
    for (const PromoGamePtr& game : games) {
        const CustomRoute* route = routeOf(game);
        if (route && !IsPackageInstalled::isPackageInstalled(game->package)) {
            PopUp::openPopUp<CustomCrossPromoPopUp>(
                scene, route->popUp,
                [=](CustomCrossPromoPopUp& popUp) {
                    popUp.init(game);
                    popUp.signalOnClose.AddOnce(callback);
                    shown();
                },
                callback);
            return true;
        }
    }
    return false;
}

// Frennick takes part three times, and twice more with each further draw.
bool showCustomGame(GameScene& scene, const CallbackVoid& shown, const CallbackVoid& callback) {
    std::vector<PromoGamePtr>& games = Api::Instance().promoGames().getZone(PromoGames::ZoneCustom);
    if (PromoGamePtr favoured = Api::Instance().promoGames().getGameByCustomId(frennick)) {
        games.insert(games.end(), 2, favoured);
    }
    URandom::shuffleArray(games);
    return showFirst(scene, games, shown, callback);
}

void showAnyPromo(GameScene& scene, const CallbackVoid& shown, const CallbackVoid& callback) {
    if (showCustomGame(scene, shown, callback)) {
        return;
    }
    std::vector<PromoGamePtr> games = Api::Instance().promoGames().getAllPromos();
    if (games.empty()) {
        callback();
        return;
    }
    PopUp::openWith<CrossPromoPopUp>(
        scene, games,
        [=](CrossPromoPopUp& popUp) {
            popUp.signalOnClose.AddOnce(callback);
            shown();
        },
        callback);
}

// Unlike sales, none comes as long as the clock stands before the last one.
bool isTimeForPromo(const MiniRouteParams& args) {
    if (*promoShown || !args.freshStart) {
        return false;
    }
    const LevelManager& levels = LevelManager::Instance();
    return levels.isAllLevelsPassed() ||
           (TimeUtilsMS::Now() - KeyValue::readLong(popUpTimestamp) >= timeBetweenPopUps &&
            levels.playerNextLevel() >= GameStory::SHOW_CROSS_PROMO_MIN_LEVEL);
}

} // namespace

void CrossPromoRoute::miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback) {
    PromoGamePtr first = Api::Instance().promoGames().getGameByCustomId(frennick);
    if (first && !KeyValue::readBool(frennickShowed) &&
        showFirst(
            scene, {first}, [] { KeyValue::writeBool(frennickShowed, true); }, callback)) {
        return;
    }
    if (!isTimeForPromo(args)) {
        callback();
        return;
    }
    showAnyPromo(
        scene,
        [] {
            *promoShown = true;
            KeyValue::writeLong(popUpTimestamp, TimeUtilsMS::Now());
        },
        callback);
}

void CrossPromoRoute::showPromo(GameScene& scene, CallbackVoid callback) {
    showAnyPromo(
        scene, [] {}, callback);
}

bool CrossPromoRoute::isContainsConcretePromo(std::string_view customId) {
    PromoGamePtr game = Api::Instance().promoGames().getGameByCustomId(customId);
    return game && routeOf(game);
}

void CrossPromoRoute::preloadImages() {
    for (std::string_view zone : {PromoGames::ZonePopup, PromoGames::ZoneCustom}) {
        for (const PromoGamePtr& game : Api::Instance().promoGames().getZone(zone)) {
            WebSprite::preloadImage(game->bigIcon.value_or(""));
            WebSprite::preloadImage(game->smallIcon.value_or(""));
        }
    }
}

} // namespace game
