#pragma once

#include "match3/board/model/point.h"
#include "match3/fwd.h"

namespace match3 {

// A detonation reaches a cell; also the place and time at which a feature changes one.
struct Hit {
    int delay = 0; // milliseconds from the start of the detonation
    FigureDetonation* info = nullptr;
    Point point;
    Cell* cell = nullptr;
    bool is_neighboor = false; // only a cell next to it was hit
};

} // namespace match3
