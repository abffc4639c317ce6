#pragma once

#include "game/board_view/animation_extension.h"
#include "match3/features/fruit_creators.h"

namespace game {

// A plant that throws pieces onto the board. What stays there is another piece, which comes when
// this one has arrived.
class FruitCreator_BasicAnimation final : public AnimationExtension {
public:
    explicit FruitCreator_BasicAnimation(const FruitCreatorFeature& kind) : kind(kind) {}
    void registerStateListeners(StateRouter& router) override;

private:
    void flyAim(const StateChange& change);

    const FruitCreatorFeature& kind;
    std::shared_ptr<const SoundClip> soundFruitCreate = findSound("pot");
};

} // namespace game
