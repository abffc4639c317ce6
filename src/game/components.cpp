#include "game/components.h"

#include "engine/components.h"
#include "framework/components.h"
#include "game/assets/components.h"
#include "game/board_view/components.h"
#include "game/economy/components.h"
#include "game/farm/components.h"
#include "game/hub/components.h"
#include "game/level/components.h"
#include "game/scenes/components.h"

namespace game {

void registerAllComponents() {
    engine::registerEngineComponents();
    framework::registerFrameworkComponents();
    registerAssetComponents();
    registerSceneComponents();
    registerEconomyComponents();
    registerLevelComponents();
    registerHubComponents();
    registerBoardViewComponents();
    registerFarmComponents();
}

} // namespace game
