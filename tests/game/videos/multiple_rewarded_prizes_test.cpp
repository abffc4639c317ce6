#include "game/videos/multiple_rewarded_prizes.h"

#include "game/shops/bonus_gift.h"

#include <gtest/gtest.h>

namespace game {
namespace {

std::size_t thingsIn(const BonusGift& gift) {
    return gift.boosters.size() + (gift.coins > 0 ? 1 : 0) + (gift.unlimitedLivesTime > 0 ? 1 : 0);
}

// A new series has the seed of its hour: these are those of a year.
TEST(MultipleRewardedPrizesTest, EachVideoBringsItsNumberOfDifferentThings) {
    constexpr int firstHour = 475'000;
    constexpr int hours = 365 * 24;
    int bombs = 0;
    for (int seed = firstHour; seed < firstHour + hours; ++seed) {
        for (int index = 0; index < 5; ++index) {
            BonusGift gift = MultipleRewardedPrizes::draw(index, seed);
            ASSERT_EQ(thingsIn(gift), index == 0 ? 1u : index == 4 ? 3u : 2u);
            ASSERT_LE(gift.coins, index < 3 ? 100 : 500);
        }
        bombs += MultipleRewardedPrizes::draw(0, seed).boosters.contains(Booster::Bomb) ? 1 : 0;
    }
    EXPECT_NEAR(bombs, 0.06 * hours, 0.01 * hours);
}

// Somebody who has begun his series with another version of the game.
TEST(MultipleRewardedPrizesTest, AreThoseThatThePlayerWasShown) {
    EXPECT_EQ(MultipleRewardedPrizes::draw(4, 497'000).toJSON().ToString(),
              R"({"coins":500,"unlimitedLives":3600000,"boosters":[{"id":1,"q":1}]})");
}

} // namespace
} // namespace game
