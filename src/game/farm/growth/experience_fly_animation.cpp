/*
 * Turns amounts of experience and crystals and a product's icon into a list of prizes, and hands
 * it to the PrizeFlight of the active scene. There must be such a scene, as it is dereferenced
 * unchecked.
 */
#include "game/farm/growth/experience_fly_animation.h"

#include "engine/drawing/sprite_library.h"
#include "framework/texts/time_format.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/prize_flight.h"

#include <utility>

namespace game {

void ExperienceFlyAnimation::fly(const Object& from, int experience, int crystals, Icon product,
                                 CallbackVoid callback) {
    auto amount = [](int quantity) { return "+" + NumbersFormat::formatLongNumber(quantity); };
    std::vector<Prize> prizes;
    if (experience > 0) {
        prizes.push_back(
            {PrizeKind::Experience, findSprite("icons/farm_level"), amount(experience)});
    }
    if (product) {
        prizes.push_back({PrizeKind::Products, std::move(product), ""});
    }
    if (crystals > 0) {
        prizes.push_back({PrizeKind::Crystals, findSprite("icons/crystal"), amount(crystals)});
    }
    // The list may be empty here; it is still passed on, along with the callback.
    PrizeFlight::over(*GameScene::activeScene()).fly(from, std::move(prizes), std::move(callback));
}

} // namespace game
