#pragma once

#include "engine/drawing/sprite.h"
#include "framework/signals/callbacks.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// What the farm yields rises from there to where the scene keeps it: experience, the product, crystals,
// one after another.
struct ExperienceFlyAnimation {
    using Icon = std::shared_ptr<const Sprite>;

    // Before it is given to the player. What isn't there doesn't fly. The callback comes when all have
    // arrived.
    static void fly(const Object& from, int experience, int crystals, Icon product,
                    CallbackVoid callback = {});
    static void flyExperienceWithProduct(const Object& from, int experience, Icon product) {
        fly(from, experience, 0, std::move(product));
    }
};

} // namespace game
