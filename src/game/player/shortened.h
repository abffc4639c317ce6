#pragma once

#include <string>
#include <string_view>

namespace game {

// An id or token as the log may show it: enough to tell two apart, too little to use it.
inline std::string shortened(std::string_view secret) {
    return std::string(secret.substr(0, 6)) + "…";
}

} // namespace game
