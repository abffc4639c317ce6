#pragma once

#include <string_view>

namespace match3 {

// Assertions that log and go on: a player's game isn't ended by a surprise that it can survive.
struct Assert {
    static void reportAssert(std::string_view message);
    static void that(bool condition, std::string_view message = {});
};

} // namespace match3
