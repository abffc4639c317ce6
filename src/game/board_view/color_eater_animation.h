#pragma once

#include "game/board_view/layers_animation.h"
#include "match3/features/color_eaters.h"

namespace game {

// A creature that eats the pieces of its colour around it, and jumps.
class ColorEater_BasicAnimation final : public Layers_BasicAnimationExtension {
public:
    explicit ColorEater_BasicAnimation(const ColorEaterFeature& kind);
    void registerStateListeners(StateRouter& router) override;

private:
    void performIdling(const StateChange& change);
    void performEating(const StateChange& change);
    void performJumping(const StateChange& change);
    void performDizzining(const StateChange& change);
    SkeletalClip clip(std::string_view movement) const;
    ClipWidget* creatureAt(Point p) const; // null where there is none

    const ColorEaterFeature& kind;
    std::shared_ptr<const SoundClip> soundEat = findSound("frog");
};

} // namespace game
