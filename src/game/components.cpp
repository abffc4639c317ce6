/*
 * Calls the registration of the engine, the framework and then each game module, so that one call
 * makes them all known. It has to run before layouts that name these components are built. A new
 * module needs its function declared in the header and called here, or its components stay
 * unknown.
 */
#include "game/components.h"

#include "engine/components.h"
#include "framework/components.h"

namespace game {

void registerAllComponents() {
    engine::registerEngineComponents();
    framework::registerFrameworkComponents();
    registerAssetComponents();
    registerSceneComponents();
    registerShopComponents();
    registerLifeComponents();
    registerBoosterComponents();
    registerLevelComponents();
    registerHubComponents();
    registerBoardViewComponents();
    registerFarmMapComponents();
    registerFarmStoryComponents();
    registerFieldComponents();
    registerBarnComponents();
    registerFactoryComponents();
    registerAnimalComponents();
    registerOrderComponents();
    registerFarmGrowthComponents();
    registerWheelComponents();
    registerPiggyBankComponents();
    registerPathComponents();
    registerNestComponents();
    registerSaleComponents();
    registerVideoComponents();
    registerSocialComponents();
    registerWorkshopComponents();
}

} // namespace game
