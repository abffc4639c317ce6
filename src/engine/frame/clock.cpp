#include "engine/frame/clock.h"

#include <chrono>
#include <cmath>
#include <ctime>
#include <utility>

namespace engine {

namespace {

std::int64_t steadyNanoseconds() {
    return std::chrono::nanoseconds(std::chrono::steady_clock::now().time_since_epoch()).count();
}

DeviceClock device;
Clock* current = &device;

} // namespace

DeviceClock::DeviceClock() : start_(steadyNanoseconds()) {}

double DeviceClock::realTime() const {
    return static_cast<double>(steadyNanoseconds() - start_) * 1e-9;
}

std::int64_t DeviceClock::utcMilliseconds() const {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

int DeviceClock::zoneSeconds(std::int64_t utcMilliseconds) const {
    auto moment = static_cast<std::time_t>(std::floor(static_cast<double>(utcMilliseconds) / 1000));
    std::tm local{};
    localtime_r(&moment, &local);
    return static_cast<int>(local.tm_gmtoff);
}

void ScriptedClock::setUtcMilliseconds(std::int64_t now) { utcAtStart_ += now - utcMilliseconds(); }

std::int64_t ScriptedClock::utcMilliseconds() const {
    return utcAtStart_ + std::llround(realTime_ * 1000);
}

double ScriptedClock::stopwatch() {
    return stopwatchStep_ == 0 ? device_.stopwatch() : stopwatch_ += stopwatchStep_;
}

Clock& gameClock() { return *current; }

ClockScope::ClockScope(Clock& clock) : previous_(std::exchange(current, &clock)) {}

ClockScope::~ClockScope() { current = previous_; }

} // namespace engine
