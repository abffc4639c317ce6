/*
 * Keeps the one shared set of board sounds and clips behind Instance, and looks up the shuffle
 * title by its path.
 */
#include "game/board_view/core_shuffle_match3_prefab.h"

#include "engine/drawing/sprite_library.h"
#include "engine/values/process_value.h"

namespace game {

namespace {
ProcessValue<CoreShuffleMatch3Prefab> instance;
}

const CoreShuffleMatch3Prefab& CoreShuffleMatch3Prefab::Instance() { return *instance; }

CoreShuffleMatch3Prefab::CoreShuffleMatch3Prefab()
    : ShuffleTitle(findSprite("effects/shuffle_title")) {}

} // namespace game
