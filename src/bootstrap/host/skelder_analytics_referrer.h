#pragma once

#include "bootstrap/fwd.h"

#include <string>

namespace bootstrap {

// Where in the game a video was offered, for the analytics.
struct SkelderAnalyticsReferrer {
    std::string referrer;
    std::string extraId;
};

} // namespace bootstrap
