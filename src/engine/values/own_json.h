#pragma once

#include "engine/values/json.h"

#include <string_view>

namespace engine {

// Reads what we write by hand: layouts, lists and the like. There a key that is given twice is a
// mistake, and so is anything behind the value. What servers send and devices have stored goes
// through parseJson, which takes the last value of a key.
JsonValue parseOwnJson(std::string_view text);

} // namespace engine
