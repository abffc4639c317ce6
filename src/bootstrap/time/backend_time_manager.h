#pragma once

#include "bootstrap/fwd.h"
#include "engine/frame/task.h"
#include "framework/signals/subjects.h"
#include "framework/storage/key_value.h"

#include <cstdint>
#include <functional>
#include <memory>

namespace bootstrap {

// Knows how far the device's clock is from the server's, and whether that can still be trusted. The player
// may set his clock. While the game runs, that shows beside the steady one; in the background he has time
// for it, so a long pause is doubtful, or one that ended before it began. Then it asks for the server's
// time again:
//
//     Task<> askServer() {
//         … // and hand its answer to BackendTimeManager::Instance()->setBackendTime
//     }
//
//     BackendTimeManager::start(api->context(), askServer);
//
// A game without a server calls `startWithoutBackend`, and its time is always valid.
class BackendTimeManager {
public:
    // None before `start`.
    static std::shared_ptr<BackendTimeManager> Instance();
    static void start();
    // The same, and asks the server whenever the time isn't valid: now, after such a pause, and again every
    // few seconds as long as it doesn't answer. The task ends with the first attempt.
    static Task<> start(ISubjectContext& context, std::function<Task<>()> askServer);
    static void startWithoutBackend();

    // The server's clock shows this now, in milliseconds since the beginning of 1970.
    void setBackendTime(std::int64_t backendTime);
    void markTimeAsInvalid() { isTimeManuallyInvalid_ = true; }
    bool isTimeValid() const;

    BehaviorSubject<std::int64_t> backendTimeToDeviceTime{0}; // device time minus server time
    BehaviorSubject<bool> isBackendTimeUpdateRequired{true};

    // What the game itself sends into the background, a video or a store, doesn't make its time doubtful.
    // Each `pause` has its `resume`; all three do nothing without a manager.
    static void pauseTimeChecks();
    static void resumeTimeChecks();
    static void doNotCheckTimeNextResume();

    // How long a pause may last before the server is asked again: five minutes unless set.
    static std::int64_t minimumPauseTimeTillBackendUpdate();
    static void setMinimumPauseTimeTillBackendUpdate(std::int64_t milliseconds);

    // Steps of loading that need the time pass through here. They aren't held up.
    static LoadingTaskPtr skipLoadingIfTimeNotValid(LoadingTaskPtr task);
    static LoadingTaskV2Ptr skipLoadingIfTimeNotValid(LoadingTaskV2Ptr task) { return task; }
    template <class Task>
    static std::vector<Task> skipLoadingIfTimeNotValid(std::vector<Task> tasks) {
        return tasks;
    }

    // Testers' switches. The second lets every pause be too long.
    static GameTestReaderBool& debugViaGameFocus();
    static GameTestReaderBool& debugImmediateReload();

private:
    friend class BackendTimeTracker;

    void onGamePaused();
    void onGameResumed();
    void checkTime(std::int64_t savedTime);
    void checkClock();
    void setTimeValidity(bool isValid);

    bool skipTimeCheck_ = false;
    std::int32_t pausedTimeChecks_ = 0;
    bool isTimeManuallyInvalid_ = false;
    bool isGamePaused_ = false;
    std::int64_t gamePauseTime_ = 0;      // by the device's clock
    std::int64_t aheadOfSteadyClock_ = 0; // the device's clock, when it was last trusted
    bool alwaysValid_ = false;
};

} // namespace bootstrap
