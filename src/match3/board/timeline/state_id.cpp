/*
 * Limits a zone's state numbers to two digits.
 */
#include "match3/board/timeline/state_id.h"

#include <stdexcept>

namespace match3 {

int StateId::takeState() {
    // 100 would carry into the tag digits.
    if (nextState == 100) {
        throw std::logic_error("A zone has no more than 99 states");
    }
    return nextState++;
}

} // namespace match3
