#pragma once

#include "engine/values/vector.h"

#include <cmath>

namespace engine {

// Lets a value catch up with its target like a weight on a spring that never swings: quickly at
// first, then ever slower, most of the way within `time` seconds. `velocity` belongs to the
// movement and is kept from call to call.
template <class T> T followSmoothly(T value, T target, T& velocity, float time, float passed) {
    float pull = 2 / std::fmax(time, 0.0001f);
    float rest = std::exp(-pull * passed);
    T away = value - target;
    T push = (velocity + away * pull) * passed;
    velocity = (velocity - push * pull) * rest;
    return target + (away + push) * rest;
}

} // namespace engine
