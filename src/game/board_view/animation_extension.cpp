#include "game/board_view/animation_extension.h"

#include "game/board_view/basic_animation.h"

namespace game {

void AnimationExtension::setAnimation(BasicAnimation& animation) {
    parent = &animation;
    tween = animation.tween;
}

} // namespace game
