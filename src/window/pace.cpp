#include "window/pace.h"

#include "engine/drawing/screen.h"
#include "engine/frame/clock.h"
#include "engine/input/input.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <utility>

namespace engine {

namespace {

constexpr double usualRate = 120; // where the display doesn't set the pace
constexpr double restingRate = 30;
constexpr double leftAloneAfter = 5; // seconds without a touch

} // namespace

void waitForNextFrame(double begun) {
    double rate = screen().frameRate > 0 ? screen().frameRate : usualRate;
    // People who breathe and flags that wave look as good at half of it, and spare the battery.
    bool isLeftAlone =
        !std::exchange(screen().isWatched, false) && begun > input().lastUsed() + leftAloneAfter;
    double frame = 1 / (isLeftAlone ? std::min(rate, restingRate) : rate);
    // Read once: a busy computer may take away the processor before the next line, and whoever waits
    // for less than nothing waits for ever.
    int spare = static_cast<int>((frame - (gameClock().realTime() - begun)) * 1000);
    if (spare > 0 && isLeftAlone) {
        SDL_WaitEventTimeout(nullptr, spare); // the first touch is answered at once
    } else if (spare > 0) {
        SDL_Delay(static_cast<Uint32>(spare));
    }
}

} // namespace engine
