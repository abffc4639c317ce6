#pragma once

#include <cstdint>

namespace framework {

// Whether less than so long has passed since then, in milliseconds. What lies ahead was stored while the
// clock was wrong, and isn't recent.
bool isRecent(std::int64_t time, std::int64_t duration);

} // namespace framework
