#pragma once

#include "framework/storage/key_value.h"

#include <string_view>

namespace example {

// What the player has of anything: "vegetables", "spade". It is kept between runs of the game.
struct Basket {
    static int count(std::string_view what) { return framework::KeyValue::readInt(what); }
    static void add(std::string_view what, int number) {
        framework::KeyValue::writeInt(what, count(what) + number);
    }
};

} // namespace example
