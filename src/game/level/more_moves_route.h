#pragma once

#include "game/level/lose_level_pop_up.h"
#include "game/scenes/scene_route.h"
#include "game/shops/inner_product.h"

#include <memory>

namespace game {

// Offers more moves to a player who has lost. They cost more each time. Answers whether he plays on.
class MoreMovesRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    // With a dead board there is nothing to offer, and he only learns of it.
    void startMoreMovesRoute(std::shared_ptr<const LevelDescriptor> level,
                             std::shared_ptr<ShuffleMatch3Core> game, bool isBoardDead,
                             CallbackSuccess callback);

private:
    Task<bool> offer(std::shared_ptr<const LevelDescriptor> level,
                     std::shared_ptr<ShuffleMatch3Core> game, bool isBoardDead);
    Task<bool> pay(LoseLevelPopUp::Choice choice, const InnerProduct& product,
                   std::shared_ptr<const LevelDescriptor> level);
    InnerProduct movesProduct() const;

    int offers_ = 0; // in this level
    bool isVideoWatched_ = false;
};

} // namespace game
