#pragma once

#include "match3/fwd.h"

namespace match3 {

// A stage of the pipeline. Each does one thing to the board; they reach each other through the core.
class CoreStage {
public:
    Algorithm* algorithm = nullptr;
    ShuffleMatch3Core* core = nullptr;

    // Stages with work of their own hide it and call it first.
    void init(ShuffleMatch3Core* newCore);
};

} // namespace match3
