/*
 * Registers the pop-up and the two counters of lives as components.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/lives/lives_counters.h"
#include "game/lives/lives_pop_up.h"

namespace game {

void registerLifeComponents() {
    registerComponents<LivesPopUp, LivesQuantityAutoupdate, LivesTimerAutoupdate>();
}

} // namespace game
