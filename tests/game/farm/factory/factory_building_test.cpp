#include "game/farm/factory/factory_building.h"

#include "framework/time/time_utils.h"
#include "game/farm/builder_manager.h"
#include "game/farm/factory/factory_pop_up.h"
#include "game/farm/farm_hub.h"
#include "game/farm/map/map_sprite_animation.h"
#include "game/farm/rules_manager.h"

using namespace game;

namespace {

class FactoryBuildingTest : public FarmHub {};

TEST_F(FactoryBuildingTest, TheMillOnTheMapTurnsWhileItWorksAndOpens) {
    BuilderManager::Instance().init();
    open(10);
    auto& mill = *Object::findAnywhere<FactoryBuilding>();
    auto turns = [&] { return mill.object().find<MapSpriteAnimation>()->enabled(); };
    play(1.1f);
    EXPECT_FALSE(turns());
    PlayerFactory& record = *Api::Instance().playerBypassingActions().builder.getFactory(mill.id);
    record.activeProductId = RulesManager::Instance().rules().factories.front().productsIds.front();
    record.activeProductTime = TimeUtilsMS::Now();
    play(1.1f);
    EXPECT_TRUE(turns());
    auto bubble = [this] { return map().worldUIRoot->findChild("ProductBubble"); };
    EXPECT_FALSE(bubble());
    clock.pass(24 * 3600);
    play(1.1f);
    ASSERT_TRUE(bubble()) << "it is ready";
    click(*bubble());
    arrive();
    ASSERT_TRUE(find<FactoryPopUp>());
    find<FactoryPopUp>()->hideInitiated();
    arrive();

    mill.onClick();
    mill.onClick();
    arrive();
    ASSERT_TRUE(find<FactoryPopUp>());
    find<FactoryPopUp>()->hideInitiated();
    arrive();
    EXPECT_FALSE(find<FactoryPopUp>());
}

} // namespace
