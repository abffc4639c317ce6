#pragma once

#include "match3/fwd.h"

#include <functional>
#include <string_view>

namespace match3 {

// Passes the object under a feature's key to `read`, which takes from it what it needs. False when
// the level has none; also when it makes no sense, which is logged.
bool readSettings(const LevelInfo& level, const JSONObject& level_info, std::string_view key,
                  const std::function<void(const JSONObject& settings)>& read);

} // namespace match3
