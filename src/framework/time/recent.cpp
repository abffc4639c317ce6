#include "framework/time/recent.h"

#include "framework/time/time_utils.h"

#include <cstdlib>

namespace framework {

bool isRecent(std::int64_t time, std::int64_t duration) {
    return std::abs(TimeUtilsMS::Now() - time) < duration;
}

} // namespace framework
