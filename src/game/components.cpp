#include "game/components.h"

#include "engine/components.h"
#include "framework/components.h"

namespace game {

void registerAllComponents() {
    engine::registerEngineComponents();
    framework::registerFrameworkComponents();
}

} // namespace game
