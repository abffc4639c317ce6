/*
 * Puts a gift into the pricelist as a pack, lets the row of sale items draw it, and compares the
 * texts of its labels.
 */
#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/sale_items_view.h"
#include "game/shops/pricelist_manager.h"

using namespace game;

namespace {

class SaleItemsTest : public SceneTest {
public:
    // What the row shows of a pack with this gift.
    std::string shows(const BonusGift& gift) {
        PurchasesFromBackend list;
        list.paymentsPurchases["pack"].id = "pack";
        list.paymentsPurchases["pack"].gift = gift;
        PricelistManager::Instance().saveNewPricelistFromBackend(list);
        auto& view = Template::named("SaleItems").create<SaleItemsView>(&scene().object());
        view.init("pack");
        step();
        std::string texts;
        for (const Label* label : view.object().findAllInChildren<Label>()) {
            // Each text is followed by a space, hence the one at the end of every expected string.
            texts += label->text() + " ";
        }
        return texts;
    }
};

TEST_F(SaleItemsTest, UpToFourThingsStandInARow) {
    Template::named("GlobalIconStorage").create();
    BonusGift gift;
    gift.coins = 1000;
    EXPECT_EQ(shows(gift), "×1 000 ");
    // Counted in milliseconds: 7,200,000 make the 2 hours shown.
    gift.unlimitedLivesTime = 7'200'000;
    EXPECT_EQ(shows(gift), "×1 000 2h ");
    for (Booster booster : {Booster::Bomb, Booster::Stripes, Booster::Start_Super}) {
        gift.boosters[booster] = 3;
    }
    // Coins, lives and three boosters make five. The lives give way, since boosters are placed
    // before them.
    EXPECT_EQ(shows(gift), "×1 000 ×3 ×3 ×3 ") << "the fifth has no room";
}

} // namespace
