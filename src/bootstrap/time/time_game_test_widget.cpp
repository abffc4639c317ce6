/*
 * Draws a testers' panel that shows the game's shifted time, moves it forward in steps and sets
 * the manager's two debug switches. It keeps no state of its own: each draw reads the stored
 * values and writes back what was chosen.
 */
#include "bootstrap/time/time_game_test_widget.h"

#include "bootstrap/time/backend_time.h"
#include "bootstrap/time/backend_time_manager.h"
#include "engine/ui/developer_gui.h"
#include "framework/texts/time_format.h"

#include <array>
#include <utility>

#include <fmt/format.h>

namespace bootstrap {

namespace {

constexpr std::array<std::pair<const char*, std::int64_t>, 6> steps = {{
    {"Add 1m", TimeUtilsMS::minutes(1)},
    {"Add 5m", TimeUtilsMS::minutes(5)},
    {"Add 1h", TimeUtilsMS::hours(1)},
    {"Add 5h", TimeUtilsMS::hours(5)},
    {"Add 10h", TimeUtilsMS::hours(10)},
    {"Add 24h", TimeUtilsMS::hours(24)},
}};

// In the order of `c_encoding`, which counts from 0 for Sunday to 6 for Saturday; a Wednesday
// picks entry 3.
constexpr std::array<const char*, 7> dayNames = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                 "Thursday", "Friday", "Saturday"};

const char* dayName(LocalTime date) {
    return dayNames[std::chrono::weekday(std::chrono::floor<std::chrono::days>(date)).c_encoding()];
}

void drawSwitch(DeveloperGui& gui, const char* label, GameTestReaderBool& stored) {
    // Written back at each draw, whether or not the toggle was touched.
    stored.setValue(gui.toggle(label, stored.value()));
}

} // namespace

void TimeGameTestWidget::drawWidget(DeveloperGui& gui) {
    std::int64_t added = TimeUtilsMS::debugAdjustTime();
    gui.label("Time in the future: " + TimeFormatMS::formatTime(added));
    std::int64_t now = BackendTime::Now().asDeviceTime();
    gui.label(fmt::format("Now is: {} / {}", TimeUtilsMS::getDateAndTimeString(now),
                          dayName(TimeUtilsMS::getLocalTime(now))));
    for (const auto& [label, milliseconds] : steps) {
        if (gui.button(label)) {
            // Steps add up: after an hour, \"Add 5m\" sets 3600000 + 300000 = 3900000 ms.
            TimeUtilsMS::setDebugAdjustTime(added + milliseconds);
        }
    }
    gui.label(
        "... until the server's next answer. It keeps its own clock, by which the game goes then.");
    drawSwitch(gui, "[Debug] Use Game Focus", BackendTimeManager::debugViaGameFocus());
    drawSwitch(gui, "[Debug] Immediate backend reload", BackendTimeManager::debugImmediateReload());
    // Lets the switch take hold at once; the setter alone would heed it only when next called.
    if (BackendTimeManager::debugImmediateReload().value()) {
        BackendTimeManager::setMinimumPauseTimeTillBackendUpdate(0);
    }
}

} // namespace bootstrap
