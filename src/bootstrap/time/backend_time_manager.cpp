/*
 * Holds the difference between the device's clock and the server's, and the flags that say whether
 * it may be trusted. A long pause, or a jump against the steady clock, sets
 * `isBackendTimeUpdateRequired`; the loop in `keepValid` then asks the server until
 * `setBackendTime` clears the doubt. BackendTimeTracker drives the checks on update, pause and
 * resume. `start` has to come before `Instance` is dereferenced.
 */
#include "bootstrap/time/backend_time_manager.h"

#include "bootstrap/host/game_pause_resume.h"
#include "bootstrap/time/backend_time.h"
#include "bootstrap/time/backend_time_tracker.h"
#include "engine/frame/clock.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/loading/loading_task.h"
#include "framework/time/time_utils.h"
#include "framework/ui/persistent_component.h"

#include <fmt/format.h>

#include <cstdlib>

namespace bootstrap {

namespace {

// Held apart from the manager, so a new `start` leaves them as they are.
struct Settings {
    std::int64_t minPauseTime = TimeUtilsMS::minutes(5);
    GameTestReaderBool focusDebug{"BackendTimeManager.focusDebug"};
    GameTestReaderBool immediateReload{"BackendTimeManager.immediateReload"};
};
ProcessValue<Settings> settings;
ProcessValue<std::shared_ptr<BackendTimeManager>> instance;

constexpr double secondsBetweenAttempts = 5;

// Without what testers add to it.
std::int64_t aheadOfSteadyClock() {
    // Stays the same while both clocks run evenly: 1000000 ms beside 40 s gives 960000, and so
    // does 1060000 beside 100 s. Setting the device's clock shifts it.
    return gameClock().utcMilliseconds() - static_cast<std::int64_t>(gameClock().realTime() * 1000);
}

// The parameters are taken by value because the loop goes on after `start` has returned.
Task<> keepValid(Cancellation end, std::function<Task<>()> askServer, TaskSource<> askedOnce) {
    while (!end.isCancelled()) {
        if (!BackendTime::isTimeValid()) {
            try {
                Task<> asking = askServer();
                co_await asking;
            } catch (...) {
                // A failure ends here, or it would end the loop and the server would not be asked
                // again.
                logFailure(std::current_exception());
            }
        }
        // Reached after a failed attempt too, so whoever awaits the first attempt isn't stopped by
        // an error.
        askedOnce.complete();
        co_await seconds(secondsBetweenAttempts);
    }
}

} // namespace

std::shared_ptr<BackendTimeManager> BackendTimeManager::Instance() { return *instance; }

// A new manager begins with an update required, so its time is invalid until the server answers.
void BackendTimeManager::start() {
    *instance = std::make_shared<BackendTimeManager>();
    persistentComponent<BackendTimeTracker>("BackendTimeTracker");
}

Task<> BackendTimeManager::start(ISubjectContext& context, std::function<Task<>()> askServer) {
    start();
    TaskSource<> askedOnce;
    keepValid(SubjectExtensions::getCancellationToken(context), std::move(askServer), askedOnce);
    return askedOnce.task();
}

void BackendTimeManager::startWithoutBackend() {
    start();
    // Outweighs the other flags in `isTimeValid` and switches `checkClock` off.
    Instance()->alwaysValid_ = true;
}

void BackendTimeManager::setBackendTime(std::int64_t backendTime) {
    // Before anybody hears that it is valid.
    backendTimeToDeviceTime.setValue(TimeUtilsMS::DeviceNow() - backendTime);
    // The new reference for `checkClock`. With the old one, a clock set before this answer would
    // count as a fresh jump and make the time invalid again.
    aheadOfSteadyClock_ = aheadOfSteadyClock();
    setTimeValidity(true);
}

bool BackendTimeManager::isTimeValid() const {
    return alwaysValid_ ||
           !(isGamePaused_ || isBackendTimeUpdateRequired.value() || isTimeManuallyInvalid_);
}

void BackendTimeManager::setTimeValidity(bool isValid) {
    if (isValid) {
        // Cleared before the subject is set, so that its listeners don't find the time invalid for
        // these two reasons.
        isTimeManuallyInvalid_ = false;
        isGamePaused_ = false;
    }
    isBackendTimeUpdateRequired.setValue(!isValid);
}

void BackendTimeManager::pauseTimeChecks() {
    if (std::shared_ptr<BackendTimeManager> manager = Instance()) {
        ++manager->pausedTimeChecks_;
    }
}

void BackendTimeManager::resumeTimeChecks() {
    std::shared_ptr<BackendTimeManager> manager = Instance();
    if (manager && --manager->pausedTimeChecks_ < 0) {
        logError("Wrong time resume");
        // Left at -1, the next `pauseTimeChecks` would only bring it to 0 and suspend nothing.
        manager->pausedTimeChecks_ = 0;
    }
}

void BackendTimeManager::doNotCheckTimeNextResume() {
    if (std::shared_ptr<BackendTimeManager> manager = Instance()) {
        manager->skipTimeCheck_ = true;
    }
}

std::int64_t BackendTimeManager::minimumPauseTimeTillBackendUpdate() {
    return settings->minPauseTime;
}

void BackendTimeManager::setMinimumPauseTimeTillBackendUpdate(std::int64_t milliseconds) {
    // While the testers' switch is on, the limit stays 0 whatever is asked for.
    settings->minPauseTime = debugImmediateReload().value() ? 0 : milliseconds;
}

GameTestReaderBool& BackendTimeManager::debugViaGameFocus() { return settings->focusDebug; }
GameTestReaderBool& BackendTimeManager::debugImmediateReload() { return settings->immediateReload; }

LoadingTaskPtr BackendTimeManager::skipLoadingIfTimeNotValid(LoadingTaskPtr task) {
    return std::make_shared<LoadingTaskDelayed>([task = std::move(task)] { return task; });
}

void BackendTimeManager::onGamePaused() {
    // Nothing is recorded here, so the resume finds `isGamePaused_` false and checks nothing.
    if (skipTimeCheck_ || pausedTimeChecks_ > 0) {
        logWarning("[BackendTimeManager] skipping time check");
        return;
    }
    // A second pause without a resume keeps the first one's time, so the whole absence is
    // measured.
    if (isGamePaused_) {
        return;
    }
    logWarning("[BackendTimeManager] Game Pause. Time Frozen");
    isGamePaused_ = true;
    gamePauseTime_ = TimeUtilsMS::DeviceNow();
}

void BackendTimeManager::onGameResumed() {
    // Otherwise `checkClock` would take the sleep for a set clock. What happened during the pause
    // is judged by `checkTime` alone.
    aheadOfSteadyClock_ = aheadOfSteadyClock(); // which may stand still on a sleeping device
    if (std::exchange(isGamePaused_, false)) {
        if (pausedTimeChecks_ > 0) {
            return;
        }
        if (!skipTimeCheck_) {
            checkTime(gamePauseTime_);
        }
    }
    // Good for one resume, even if the pause itself wasn't recorded.
    skipTimeCheck_ = false;
}

void BackendTimeManager::checkTime(std::int64_t savedTime) {
    std::int64_t elapsed = TimeUtilsMS::DeviceNow() - savedTime;
    // With a limit of 300000 ms, a pause of exactly 300000 passes and 300001 is outdated. A
    // negative length means that the clock was set back.
    bool isOutdated = elapsed > settings->minPauseTime || elapsed < 0;
    // A request already made stands however short the pause was; `setBackendTime` settles it.
    if (isBackendTimeUpdateRequired.value()) {
        logWarning(fmt::format("[BackendTimeManager] Backend refresh in progress. UpdateNeeded: {}",
                               isOutdated ? "True" : "False"));
    } else if (isOutdated) {
        logWarning("[BackendTimeManager] Time Outdated. Sending backend refresh.");
        setTimeValidity(false);
    } else {
        logWarning("[BackendTimeManager] Time is OK.");
        setTimeValidity(true);
    }
}

void BackendTimeManager::checkClock() {
    constexpr std::int64_t tolerance = 5'000;
    // Asked only while the time is valid, so one jump is reported once. From a reference of
    // 960000, 965000 still passes and 965001 doesn't.
    if (isTimeValid() && !alwaysValid_ &&
        std::abs(aheadOfSteadyClock() - aheadOfSteadyClock_) > tolerance) {
        logWarning("[BackendTimeManager] The device's clock was set. Sending backend refresh.");
        setTimeValidity(false);
    }
}

void BackendTimeTracker::onUpdate() {
    if (std::shared_ptr<BackendTimeManager> manager = BackendTimeManager::Instance()) {
        manager->checkClock();
    }
}

void BackendTimeTracker::onApplicationPause(bool paused) {
    std::shared_ptr<BackendTimeManager> manager = BackendTimeManager::Instance();
    if (!manager) {
        return;
    }
    // The manager goes first, so listeners to the pause and resume signals find its validity
    // already up to date.
    if (paused) {
        manager->onGamePaused();
        GamePauseResume::onGamePause().emit();
    } else {
        manager->onGameResumed();
        GamePauseResume::onGameResume().emit();
    }
}

} // namespace bootstrap
