/*
 * Measures an age against the current time: zero counts, the full duration doesn't.
 */
#include "framework/time/recent.h"

#include "framework/time/time_utils.h"

namespace framework {

bool isRecent(std::int64_t time, std::int64_t duration) {
    std::int64_t age = TimeUtilsMS::Now() - time;
    return age >= 0 && age < duration;
}

} // namespace framework
