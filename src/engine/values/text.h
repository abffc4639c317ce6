#pragma once

#include <optional>
#include <string>

namespace engine {

// A text that may be missing. "Nothing" and the empty text are different answers.
using Text = std::optional<std::string>;

} // namespace engine
