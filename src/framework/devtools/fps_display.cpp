/*
 * Smooths the time between frames and draws it, with the rate that follows from it, at the left
 * edge of the safe area.
 */
#include "framework/devtools/fps_display.h"

#include "engine/drawing/screen.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/ui/developer_gui.h"

#include <fmt/format.h>

#include <cmath>

namespace framework {

void FPSDisplay::onStart() { object().setActive(false); }

void FPSDisplay::onUpdate() {
    // Moves a tenth of the way to the newest frame: from 20 ms, one frame of 30 ms gives 21.
    deltaTime_ += (gameClock().frameTime() - deltaTime_) * 0.1f;
    std::string text = fmt::format("{:.1f} ms", deltaTime_ * 1000);
    if (deltaTime_ > 0) { // a game that stands still has no rate
        text += fmt::format(" ({:.0f} fps)", 1 / deltaTime_);
    }
    const Box& area = screen().safeArea;
    developerGui().draw([&] {
        developerGui().floatingText(text, {area.left, 0}, std::round(area.height() * 0.02f),
                                    {0, 0, 0.5f, 1});
    });
}

} // namespace framework
