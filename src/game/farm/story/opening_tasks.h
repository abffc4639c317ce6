#pragma once

namespace game {

// The tasks that open something of the farm when they are done, by their numbers in tools/farm/story.
struct OpeningTask {
    static constexpr int Fields = 9;
    static constexpr int Orders = 19;
    static constexpr int Friends = 38;
    static constexpr int Mill = 98;
    static constexpr int Cowshed = 114;
    static constexpr int HenHouse = 324;
};

} // namespace game
