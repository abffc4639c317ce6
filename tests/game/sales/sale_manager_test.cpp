#include "game/sales/sale_manager.h"

#include "framework/time/time_utils.h"
#include "game/shops/economy_fixture.h"
#include "game/shops/payments_manager.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;

class SaleManagerTest : public EconomyTest {
public:
    SaleManagerTest() {
        clock.setZoneSeconds(3600);
        clock.setUtcMilliseconds(1'709'805'600'000); // Thursday, 7 March 2024, 11:00 for the player
        PaymentsManager::Instance().init();
        player().level.assign(30, 1000);
        player().created = TimeUtilsMS::Now();
    }

    static SaleManager& sales() { return SaleManager::Instance(); }

    // Each sale that somebody meets who looks twice an hour: when, what, and until when.
    std::vector<std::string> offeredIn(int days) {
        std::vector<std::string> diary;
        std::shared_ptr<const Sale> last;
        for (int look = 0; look < days * 48; ++look) {
            std::shared_ptr<const Sale> sale = sales().getActiveSale();
            if (sale && sale != last) {
                auto time = [](std::int64_t at) {
                    return TimeUtilsMS::getDateAndTimeString(at).substr(8, 8);
                };
                diary.push_back(fmt::format("{} {} {} -{}% until {}", time(TimeUtilsMS::Now()),
                                            sale->info.saleId, sale->offer.purchaseId,
                                            sale->offer.discount, time(sale->endTime)));
            }
            last = sale;
            clock.pass(1800);
        }
        return diary;
    }
};

TEST_F(SaleManagerTest, ANewPlayerIsOfferedLittleAndNeverTwoThingsAtOnce) {
    EXPECT_THAT(offeredIn(5),
                ElementsAre("07 11:00 StarterPack starter_pack_6 -50% until 07 17:00",
                            "08 15:00 AutomaticPlannedSale ac_sale_2 -30% until 08 16:00",
                            "08 20:00 WeekendSale weekend_sale -60% until 10 22:00",
                            "10 22:30 AutomaticPlannedSale ac_sale_2 -30% until 10 23:30",
                            "11 21:30 AutomaticPlannedSale ac_sale_2 -30% until 11 22:30"));
}

TEST_F(SaleManagerTest, WhoHasJustBoughtIsLeftAlone) {
    player().paymentHistory = {5};
    player().created -= TimeUtilsMS::days(40);
    player().lastPaymentDate = TimeUtilsMS::Now();
    EXPECT_THAT(offeredIn(5),
                ElementsAre("08 20:00 WeekendSale weekend_sale_3 -50% until 10 22:00",
                            "10 22:30 AutomaticPlannedSale ac_sale_4 -20% until 10 23:30"));
}

TEST_F(SaleManagerTest, EndsWithItsPurchaseAlsoAfterARestart) {
    ASSERT_TRUE(sales().isSaleActive("StarterPack"));
    int finished = 0;
    sales().saleFinished.AddListener([&] { ++finished; });
    sales().endSaleIfItIsActive("coins_10");
    EXPECT_EQ(finished, 0);
    SaleManager::relogin(); // the game was killed after the payment
    sales().endSaleIfItIsActive("starter_pack_6");
    EXPECT_EQ(sales().getActiveSale(), nullptr);
}

TEST_F(SaleManagerTest, AClockThatWasWrongOnceHoldsNothingBack) {
    std::int64_t now = TimeUtilsMS::Now();
    clock.setUtcMilliseconds(now + TimeUtilsMS::days(3000));
    player().created = TimeUtilsMS::Now();
    ASSERT_TRUE(sales().getActiveSale());
    SaleManager::relogin();
    clock.setUtcMilliseconds(now);
    player().created = now;
    std::shared_ptr<const Sale> sale = sales().getActiveSale();
    ASSERT_TRUE(sale);
    EXPECT_LE(sale->endTime, now + TimeUtilsMS::days(3));
}

} // namespace
} // namespace game
