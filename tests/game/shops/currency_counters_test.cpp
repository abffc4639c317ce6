/*
 * Checks that a counter of coins shows the present amount when it is switched on again. The amount
 * changes while the counter's object is inactive, so the text has to be brought up to date on the
 * return.
 */
#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "game/shops/coins_manager.h"
#include "game/shops/currency_counters.h"

namespace game {
namespace {

class CurrencyCountersTest : public SceneTest {
public:
    static void have(int coins) {
        // The coins are set directly, without an action, so the listeners learn of them only
        // through the call that follows.
        Api::Instance().playerBypassingActions().coins = coins;
        Api::Instance().notifyPlayerUpdated();
    }
};

// A scene of the story hides the hub, and what is bought there costs coins.
TEST_F(CurrencyCountersTest, CoinsThatWentWhileTheCounterWasHiddenAreGoneWhenItComesBack) {
    write("Purse",
          R"({ "template": "Counter", "CoinsQuantityAutoupdate": { "coinsLabel": "amount" } })");
    CoinsManager::Instance().init();
    have(729);
    Object& purse = Template::named("Purse").create();
    Label& amount = *purse.findInChildren<Label>();
    EXPECT_EQ(amount.text(), "729");
    purse.setActive(false);
    have(329);
    purse.setActive(true);
    EXPECT_EQ(amount.text(), "329");
}

} // namespace
} // namespace game
