#include "game/piggy_bank/piggy_event_pop_up.h"

#include "engine/ui/label.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/farm/farm_hub.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_event_route.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/mini_route.h"
#include "game/scenes/scene_test.h"
#include "game/shops/coins_manager.h"

namespace game {
namespace {

class PiggyEventPopUpTest : public SceneTest {
public:
    int number(const std::string& label) {
        std::string text =
            shown_->object().findChild("holder/content/" + label)->find<Label>()->text();
        std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; });
        return std::stoi(text);
    }
    Ref<PiggyEventPopUp> shown_;
};

TEST_F(PiggyEventPopUpTest, WithEachCoinAPartMovesToTheCounter) {
    KeyValue::setPrefix("tillowmere");
    Player& player = Api::Instance().playerBypassingActions();
    player.coins = 400;
    player.piggyCoins = 9000;
    player.piggyPass = 1;
    CoinsManager::Instance().init();
    PiggyEventManager::Instance().init();
    int closed = 0;
    PiggyEventPopUp::createPopUp(scene(), 0, [&](bool) { ++closed; });
    shown_ = find<PiggyEventPopUp>();
    ASSERT_TRUE(shown_);
    int steps = 0;
    for (int last = 9000; last > 0 && clock.gameTime() < 30; step(0.005f)) {
        int left = number("coins");
        steps += left < last ? 1 : 0;
        last = left;
        if (left < 9000) {
            EXPECT_EQ(left + number("counter/amount"), 9400);
        }
    }
    EXPECT_EQ(steps, 10);
    EXPECT_EQ(closed, 0) << "he can read what he has now";
    play(3);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(player.coins, 9400);
    EXPECT_EQ(player.piggyCoins, 0);
}

class PiggyEventRouteTest : public FarmHub {};

TEST_F(PiggyEventRouteTest, RemindsAlsoAfterAnEveningWithTheClockAYearAhead) {
    open(4);
    Player& player = Api::Instance().playerBypassingActions();
    player.piggyStart = TimeUtilsMS::Now();
    player.piggyCoins = 8000;
    PiggyEventManager::Instance().init();
    MiniRouteParams args;
    auto reminds = [&] {
        PiggyEventRoute::miniRoute(scene(), args, [] {});
        auto* popUp = find<PiggyEventPopUp>();
        if (popUp) {
            popUp->hideInitiated();
            arrive();
        }
        return popUp != nullptr;
    };
    clock.pass(365 * 24 * 3600.0);
    player.piggyStart = TimeUtilsMS::Now();
    EXPECT_TRUE(reminds());
    EXPECT_FALSE(reminds()) << "only every few minutes";
    clock.pass(-365 * 24 * 3600.0);
    player.piggyStart = TimeUtilsMS::Now();
    EXPECT_TRUE(reminds());
}

} // namespace
} // namespace game
