/*
 * Numbers the ordinary colours 1, 2, 3 by advancing both counters together; getId() advances only
 * FreeId, so a later call here finds them unequal and throws.
 */
#include "match3/board/model/ids.h"

#include <stdexcept>

namespace match3 {

int FruitColor::getDefaultId() {
    if (DefaultCount != FreeId) {
        throw std::logic_error("The getDefaultId() is called after getId()");
    }
    ++FreeId;
    return DefaultCount++;
}

} // namespace match3
