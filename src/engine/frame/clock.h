#pragma once

#include <cstdint>

namespace engine {

// All time that the game knows. The frame values are the same for everybody within one frame; the
// readings below them go on while a frame runs.
class Clock {
public:
    virtual ~Clock() = default;

    // Game time passes only in frames, so it stands still while the application is paused.
    float frameTime() const { return frameTime_; }
    double gameTime() const { return gameTime_; }
    std::int64_t frameNumber() const { return frameNumber_; }
    void beginFrame(float seconds) {
        frameTime_ = seconds;
        gameTime_ += seconds;
        ++frameNumber_;
    }

    // Seconds since the start, paused or not.
    virtual double realTime() const = 0;
    // For budgets within a frame: only differences mean anything.
    virtual double stopwatch() = 0;
    // The device's clock, which the player may set, and its zone: what to add at that moment to
    // get local time.
    virtual std::int64_t utcMilliseconds() const = 0;
    virtual int zoneSeconds(std::int64_t utcMilliseconds) const = 0;

private:
    float frameTime_ = 0;
    double gameTime_ = 0;
    std::int64_t frameNumber_ = 0;
};

class DeviceClock final : public Clock {
public:
    DeviceClock();
    double realTime() const override;
    double stopwatch() override { return realTime(); }
    std::int64_t utcMilliseconds() const override;
    int zoneSeconds(std::int64_t utcMilliseconds) const override;

private:
    std::int64_t start_;
};

// Time as a test or a simulation tells it.
class ScriptedClock final : public Clock {
public:
    // Real time and the device's clock go on together; game time follows by frames.
    void pass(double seconds) { realTime_ += seconds; }
    void setUtcMilliseconds(std::int64_t now);
    void setZoneSeconds(int seconds) { zoneSeconds_ = seconds; }
    // With 0, the stopwatch measures the true time. Otherwise each reading moves it on by so much:
    // a budget of 40 ms and steps of 10 ms give four turns of any loop that asks once a turn.
    void setStopwatchStep(double seconds) { stopwatchStep_ = seconds; }

    double realTime() const override { return realTime_; }
    double stopwatch() override;
    std::int64_t utcMilliseconds() const override;
    int zoneSeconds(std::int64_t) const override { return zoneSeconds_; }

private:
    double realTime_ = 0;
    double stopwatch_ = 0;
    double stopwatchStep_ = 0;
    std::int64_t utcAtStart_ = 1'700'000'000'000;
    int zoneSeconds_ = 0;
    DeviceClock device_;
};

// The process's clock: the device's, unless another one was put in its place.
Clock& gameClock();

class ClockScope {
public:
    explicit ClockScope(Clock& clock);
    ~ClockScope();
    ClockScope(const ClockScope&) = delete;
    ClockScope& operator=(const ClockScope&) = delete;

private:
    Clock* previous_;
};

} // namespace engine
