#include "game/piggy_bank/piggy_event_manager.h"

#include "framework/time/time_utils.h"
#include "game/player/level_manager.h"
#include "game/shops/economy_fixture.h"
#include "game/shops/payments_manager.h"

namespace game {
namespace {

class PiggyEventManagerTest : public EconomyTest {
protected:
    PiggyEventManagerTest() {
        logIn();
        bank().init();
        changePlayer([](Player& player) { player.level.assign(19, 60); });
    }
    static PiggyEventManager& bank() { return PiggyEventManager::Instance(); }
    void fill(int coins) {
        changePlayer([=](Player& player) { player.piggyCoins = coins; });
    }
    int winLevel() {
        bank().onLevelStart();
        int coins = bank().getGeneratedPiggyCoinsForLevel();
        EXPECT_EQ(bank().getGeneratedPiggyCoinsForLevel(), coins) << "one draw for each level";
        LevelManager& levels = LevelManager::Instance();
        levels.setLevelScore(levels.playerNextLevel(), 60, coins);
        return coins;
    }
};

TEST_F(PiggyEventManagerTest, TakesCoinsUntilItIsFull) {
    EXPECT_EQ(winLevel(), 0);
    bank().startPiggyEvent();
    int levels = 0;
    for (int before = 0; !bank().hasMaximumPiggyCoins(); before = bank().piggyCoins(), ++levels) {
        int coins = winLevel();
        EXPECT_EQ(bank().piggyCoins(), before + coins);
        EXPECT_TRUE((coins >= 400 && coins <= 500) || bank().hasMaximumPiggyCoins()) << coins;
    }
    EXPECT_EQ(bank().piggyCoins(), 12'000);
    EXPECT_GE(levels, 24);
    EXPECT_EQ(winLevel(), 0);
    clock.pass(PiggyEventManager::PIGGY_EVENT_DURATION / 1000.0 - 0.001);
    fill(100);
    EXPECT_GT(winLevel(), 0);
    clock.pass(0.001);
    EXPECT_EQ(winLevel(), 0) << "its time is up";
}

TEST_F(PiggyEventManagerTest, OpensOnceWhenItIsPaidFor) {
    bank().startPiggyEvent();
    int coins = player().coins;
    auto pay = [&](int amount) {
        changePlayer([=](Player& player) {
            player.piggyCoins = amount;
            player.piggyPass = 1;
        });
        return bank().hasValidPendingReward();
    };
    EXPECT_FALSE(pay(6'999));
    EXPECT_TRUE(pay(7'000));
    bank().finishPiggyEvent();
    bank().finishPiggyEvent();
    EXPECT_EQ(player().coins, coins + 7'000);
    EXPECT_EQ(player().piggyPass, 0);
    EXPECT_FALSE(bank().isPiggyEventActive());
}

TEST_F(PiggyEventManagerTest, TheNextOneWaitsForItsTimeAndForWhatIsNotCollected) {
    EXPECT_TRUE(bank().canStartPiggyEvent());
    bank().startPiggyEvent();
    clock.pass((PiggyEventManager::PIGGY_EVENT_DURATION + PiggyEventManager::PIGGY_EVENT_INTERVAL) /
                   1000.0 -
               0.001);
    EXPECT_FALSE(bank().canStartPiggyEvent());
    clock.pass(0.001);
    EXPECT_TRUE(bank().canStartPiggyEvent());

    struct Case {
        std::vector<int> payments;
        std::size_t passed;
        int coins;
        int pass;
        bool canStart;
    };
    for (const Case& tried :
         {Case{{5, 20, 3, 1, 2}, 19, 0, 0, false}, Case{{20, 5, 3, 1, 2, 10}, 19, 0, 0, true},
          Case{{}, 18, 0, 0, false}, Case{{}, 980, 0, 0, true}, Case{{}, 981, 0, 0, false},
          Case{{}, 19, 7'000, 1, false}, Case{{}, 19, 7'000, 0, true}}) {
        changePlayer([&](Player& player) {
            player.paymentHistory = tried.payments;
            player.level.assign(tried.passed, 60);
            player.piggyCoins = tried.coins;
            player.piggyPass = tried.pass;
        });
        EXPECT_EQ(bank().canStartPiggyEvent(), tried.canStart)
            << tried.payments.size() << " " << tried.passed << " " << tried.coins;
    }
}

} // namespace
} // namespace game
