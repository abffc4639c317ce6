/*
 * Keeps a mark for each step of a new player in KeyValue and tells Statistics2 of a step when it
 * is first reached. `init` loads the marks, and until then steps are ignored. The times of steps
 * are held in memory only, so a duration can be given only within one run. A separate stored
 * counter numbers the launches.
 */
#include "game/analytics/first_session.h"

#include "engine/values/process_value.h"
#include "framework/json/json_object.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/analytics/statistics2.h"

#include <fmt/format.h>

#include <cstdint>
#include <vector>

namespace game {

namespace {

constexpr const char* STORAGE_ID = "firstSession";
constexpr const char* STORAGE_LAUNCH_ID = "launch_id";
constexpr std::size_t stepCount = FirstSessionEvent::LastId + 1; // they begin with 1

struct Progress {
    std::vector<int> doneMask; // 1 for what has been told; empty before `init`
    std::vector<std::int64_t> eventTime = std::vector<std::int64_t>(stepCount); // in this run
};
ProcessValue<Progress> progress;
ProcessValue<int> launch;

constexpr std::int64_t unknownDuration = -1;

// To tenths of a second, and only when the step before was made in this run.
std::int64_t durationOf(std::size_t step) {
    // The time is 0 for a step that was skipped or made in an earlier run, and for entry 0, so
    // step 1 has no duration either. 12345 ms since the step before give 12300, and 99 ms give 0.
    std::int64_t before = progress->eventTime[step - 1];
    std::int64_t passed = progress->eventTime[step] - before;
    return before == 0 ? unknownDuration : passed > 0 ? passed / 100 * 100 : passed;
}

} // namespace

void FirstSession::init() {
    std::vector<int>& done = progress->doneMask;
    if (!done.empty()) {
        return;
    }
    JSONArray stored(KeyValue::readString(STORAGE_ID, "[]"));
    for (int i = 0; i < stored.Count(); ++i) {
        done.push_back(stored.getInt(i));
    }
    // Fills up with 0 a mask that is new or was saved with fewer steps, so that ids up to LastId
    // can index it and `back()` is the mark of the last step.
    done.resize(stepCount);
}

bool FirstSession::isFirstSessionFinished() {
    return !progress->doneMask.empty() && progress->doneMask.back() == 1;
}

void FirstSession::logFirstSessionStep(const FirstSessionEvent::Info& step) {
    std::vector<int>& done = progress->doneMask;
    std::size_t id = static_cast<std::size_t>(step.id);
    if (done.empty() || isFirstSessionFinished() || done[id] == 1) {
        return;
    }
    // When step 5 follows step 3, step 4 goes out as "SkippedTo_5" with duration -1. Its time
    // stays 0, so step 5 gets -1 as well.
    for (std::size_t skipped = 1; skipped < id; ++skipped) {
        if (done[skipped] == 0) {
            done[skipped] = 1;
            Statistics2::logFirstSessionStep(static_cast<int>(skipped),
                                             fmt::format("SkippedTo_{}", id), unknownDuration);
        }
    }
    done[id] = 1;
    KeyValue::writeString(STORAGE_ID, JSONArray::toArray(done).ToString());
    // Has to come before `durationOf`, which reads this entry.
    progress->eventTime[id] = TimeUtilsMS::Now();
    Statistics2::logFirstSessionStep(step.id, step.title, durationOf(id));
    if (step.id == FirstSessionEvent::LastId) {
        Statistics2::logFirstSessionFinish(FirstSessionFinishReason::Completed, step.id,
                                           step.title);
    }
}

void SessionManager::init() {
    *launch = KeyValue::readInt(STORAGE_LAUNCH_ID) + 1;
    KeyValue::writeInt(STORAGE_LAUNCH_ID, *launch);
}

int SessionManager::getLaunchOnTheDevice() { return *launch; }

} // namespace game
