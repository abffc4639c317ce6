#include "game/hub/components.h"

#include "game/hub/choose_level_scene.h"
#include "game/hub/launcher.h"

namespace game {

void registerHubComponents() { registerComponents<Launcher, ChooseLevelScene>(); }

} // namespace game
