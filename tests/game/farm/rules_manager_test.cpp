#include "game/farm/rules_manager.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "support/engine_test.h"

using namespace game;

namespace {

class RulesManagerTest : public EngineTest {};

TEST_F(RulesManagerTest, ReadsThePricesThatAreShipped) {
    platform().resources = std::make_shared<Resources>("resources");
    RulesManager::getLoadingTask()->startSync();

    const CrystalsPricelist& list = RulesManager::Instance().rules().crystalsPrices;
    ASSERT_FALSE(list.prices.empty());
    for (std::size_t i = 1; i < list.prices.size(); ++i) {
        EXPECT_LT(list.prices[i - 1].time, list.prices[i].time);
        EXPECT_LE(list.prices[i - 1].price, list.prices[i].price);
    }
    EXPECT_GT(list.additionalHour, 0);
}

} // namespace
