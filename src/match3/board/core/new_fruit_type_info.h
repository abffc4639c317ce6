#pragma once

namespace match3 {

// A special piece to put in the place of another.
struct NewFruitTypeInfo {
    bool useOriginalFruitColor = false;
    int color = 0; // when the other's isn't kept
    int type = 0;
    int lineDirection = 0;
};

} // namespace match3
