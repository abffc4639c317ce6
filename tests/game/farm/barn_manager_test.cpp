#include "game/farm/barn/barn_manager.h"

#include "game/farm/farm_economy_fixture.h"

#include <gmock/gmock.h>

#include <limits>

namespace game {
namespace {

using testing::ElementsAre;

class BarnManagerTest : public FarmEconomyTest {
public:
    static constexpr int Wheat = 1, Corn = 2, Saw = 5, Brick = 6;

    BarnManager& barn() { return BarnManager::Instance(); }
    void put(int productId, int quantity) {
        changePlayer(
            [=](Player& changed) { changed.builder.barn.addProduct(productId, quantity); });
    }
    void giveCrystals(int crystals) {
        changePlayer([=](Player& changed) { changed.crystals = crystals; });
    }
};

TEST_F(BarnManagerTest, SellsWhatIsThere) {
    put(Wheat, 3);
    for (int quantity : {4, 0, -1}) {
        EXPECT_FALSE(barn().sellProduct(product(Wheat), quantity)) << quantity;
    }
    EXPECT_TRUE(barn().sellProduct(product(Wheat), 3));
    EXPECT_EQ(inBarn(Wheat), 0);
    EXPECT_EQ(player().crystals, 6);
}

TEST_F(BarnManagerTest, BuysWhatCanBePaid) {
    put(Wheat, 4);
    EXPECT_EQ(barn().getMissingPurchaseInfo(Wheat, 4), std::nullopt);
    BarnProductPurchase missing = barn().getMissingPurchaseInfo(Wheat, 6).value();
    EXPECT_EQ(missing.price, 6);
    giveCrystals(5);
    EXPECT_FALSE(barn().buyBarnProduct(missing));
    giveCrystals(7);
    EXPECT_FALSE(barn().buyBarnProduct({Wheat, 0, 0}));
    EXPECT_FALSE(barn().buyBarnProduct({Wheat, -5, -15}));
    EXPECT_FALSE(
        barn().buyBarnProduct(*barn().getPurchaseInfo(Wheat, std::numeric_limits<int>::max() - 1)));
    EXPECT_TRUE(barn().buyBarnProduct(missing));
    EXPECT_EQ(player().crystals, 1);
    EXPECT_EQ(inBarn(Wheat), 6);
    EXPECT_EQ(barn().getBarnFreeSpace(), -1) << "a purchase may overfill the barn";
    EXPECT_FALSE(barn().hasEnoughPlace(0));
}

TEST_F(BarnManagerTest, GrowsByOneLevelForItsTools) {
    const BarnCapacityInfo& next = *barn().getBarnUpgradeInfo();
    put(Brick, 2);
    EXPECT_FALSE(barn().upgradeBarn(next));
    EXPECT_EQ(barn().getUpgradeCapacityRequiredPurchase(next)->productId, Saw);
    put(Saw, 2);
    EXPECT_EQ(barn().getUpgradeCapacityRequiredPurchase(next), std::nullopt);
    EXPECT_TRUE(barn().upgradeBarn(next));
    EXPECT_EQ(barn().getBarnCapacity(), 8);
    EXPECT_EQ(inBarn(Saw), 1);
    EXPECT_EQ(inBarn(Brick), 0);
    EXPECT_EQ(barn().getBarnUpgradeInfo(), nullptr);
    EXPECT_FALSE(barn().upgradeBarn(next));
}

TEST_F(BarnManagerTest, ShowsTheLargestQuantitiesFirstAndOthersAsInTheRules) {
    put(Saw, 2);
    put(Corn, 2);
    put(999, 9);
    put(Wheat, 0);
    put(Brick, 3);
    std::vector<int> shown;
    for (const BarnProductQuantity& held : barn().getProductsInBarn()) {
        shown.push_back(held.product->id);
    }
    EXPECT_THAT(shown, ElementsAre(Brick, Corn, Saw));
}

} // namespace
} // namespace game
