#pragma once

namespace game {

// Makes every component that a layout can name known, whichever module it is from.
void registerAllComponents();

// Each room lists its own in its `components.cpp`.
void registerAssetComponents();
void registerSceneComponents();
void registerShopComponents();
void registerLifeComponents();
void registerBoosterComponents();
void registerLevelComponents();
void registerHubComponents();
void registerBoardViewComponents();
void registerFarmMapComponents();
void registerFarmStoryComponents();
void registerFieldComponents();
void registerBarnComponents();
void registerFactoryComponents();
void registerAnimalComponents();
void registerOrderComponents();
void registerFarmGrowthComponents();
void registerWheelComponents();
void registerPiggyBankComponents();
void registerPathComponents();
void registerNestComponents();
void registerSaleComponents();
void registerVideoComponents();
void registerSocialComponents();
void registerWorkshopComponents();

} // namespace game
