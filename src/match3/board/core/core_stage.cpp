/*
 * Ties a stage to its core and caches the core's algorithm pointer.
 */
#include "match3/board/core/core_stage.h"

#include "match3/board/core/shuffle_match3_core.h"

namespace match3 {

void CoreStage::init(ShuffleMatch3Core* newCore) {
    core = newCore;
    algorithm = newCore->algorithm;
}

} // namespace match3
