#pragma once

#include "engine/values/colour.h"
#include "framework/fwd.h"

namespace framework {

// The value at that share of the way from a to b; shares below 0 and above 1 go on past them.
// A share of 1 gives exactly b.
template <class T> constexpr T interpolate(T a, T b, float percents) {
    return percents == 1 ? b : a + (b - a) * percents;
}
constexpr Colour interpolate(Colour a, Colour b, float percents) {
    return {interpolate(a.r, b.r, percents), interpolate(a.g, b.g, percents),
            interpolate(a.b, b.b, percents), interpolate(a.a, b.a, percents)};
}

} // namespace framework
