#pragma once

#include "engine/values/vector.h"
#include "game/fwd.h"

#include <string>
#include <vector>

namespace game {

// What a finger does in one go: it presses, goes over these places, and is lifted at the last.
struct FingerMove {
    std::string deed; // for a diary
    Vec2 from;
    std::vector<Vec2> way;

    static FingerMove tap(std::string deed, Vec2 place) {
        return {std::move(deed), place, {place}};
    }
};

// Where the player sees it; a place beside the screen for what no camera shows.
Vec2 pixelOf(const Object& object, Vec3 place);
Vec2 pixelOf(const Object& object);

} // namespace game
