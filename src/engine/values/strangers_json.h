#pragma once

#include "engine/values/json.h"

#include <cstddef>
#include <span>
#include <string_view>

namespace engine {

// Reads what strangers send, of whom nobody knows what they are up to: each `{}` of a text takes a hundred times
// its own room once it is read. So more than `maxValues` throw a JsonError. With `keys` only those members of
// the object are read; the others, however long, are passed over.
JsonValue parseStrangersJson(std::string_view text, std::size_t maxValues,
                             std::span<const std::string_view> keys = {});

} // namespace engine
