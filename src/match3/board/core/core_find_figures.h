#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/core/figure.h"
#include "match3/fwd.h"

#include <vector>

namespace match3 {

// Finds what matches now: first runs of four or more and runs that cross, then squares, then the
// other runs of three. A cell belongs to one figure at most.
class Core_FindFigures : public CoreStage {
public:
    Figures findFigures();

private:
    // The colour that each cell is matched by, by its place in the table: -1 none, 0 used already.
    std::vector<int> colorCache;
};

} // namespace match3
