#pragma once

#include <cstddef>

namespace game {

// What the server must know as well.
struct FriendsRules {
    static constexpr std::size_t MAX_FRIENDS = 15;
};

} // namespace game
