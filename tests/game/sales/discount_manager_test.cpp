#include "game/sales/discount_manager.h"

#include "game/analytics/analytics_manager.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <map>

namespace game {
namespace {

using enum OfferFruitType;
using Pieces = std::vector<OfferFruitType>;

class DiscountManagerTest : public EngineTest {
public:
    Pieces offered(int offerNumber) {
        std::optional<FruitsOffer> offer = DiscountManager::Instance().getFruitsOffer(offerNumber);
        return offer ? offer->offerFruitTypes : Pieces();
    }
};

TEST_F(DiscountManagerTest, PiecesComeFromTheSecondOfferOnAndAreRarelyTheBest) {
    EXPECT_EQ(offered(-1), Pieces());
    EXPECT_EQ(offered(1), Pieces());
    constexpr int games = 4000;
    std::map<OfferFruitType, int> first;
    for (int game = 0; game < games; ++game) {
        ASSERT_EQ(offered(2).size(), 1u);
        ++first[offered(2).front()];
        for (int offerNumber : {3, 4, 9}) {
            Pieces two = offered(offerNumber);
            ASSERT_EQ(two.size(), 2u);
            ASSERT_NE(two[0], two[1]);
        }
    }
    EXPECT_NEAR(first[Super], 0.1 * games, 0.03 * games);
    EXPECT_NEAR(first[Bomb], 0.4 * games, 0.03 * games);
}

TEST_F(DiscountManagerTest, AFirstPurchaseBringsTheBestPiecesOnceWithEachOffer) {
    AnalyticsManager::Instance().madeFirstPurchaseDuringSession = true;
    auto offer = [](int number) { return *DiscountManager::Instance().getFruitsOffer(number); };
    offer(2); // shown, and not taken
    EXPECT_EQ(offered(2), Pieces{Super});
    EXPECT_TRUE(offer(3).placeNearby);
    EXPECT_EQ(offered(3), (Pieces{Super, Bomb}));
    offer(3).hookOnOfferUsed();
    offer(4);
    EXPECT_FALSE(offer(2).hookOnOfferUsed) << "that of everybody";
    EXPECT_FALSE(offer(3).hookOnOfferUsed);
    EXPECT_EQ(offered(4).front(), Super);
}

} // namespace
} // namespace game
