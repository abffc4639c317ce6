#include "game/videos/multiple_rewarded_prizes.h"

#include "framework/time/time_utils.h"
#include "game/shops/bonus_gift.h"
#include "game/videos/subtractive_random.h"

#include <algorithm>
#include <vector>

namespace game {

namespace {

// One thing that can be drawn: coins, a booster, or a time of unlimited lives.
struct PrizeItem {
    int coins = 0;
    Booster booster{};
    std::int64_t unlimitedLivesTime = 0;
};
using PrizeItems = std::vector<PrizeItem>;

PrizeItem coins(int quantity) { return {.coins = quantity}; }
PrizeItem one(Booster booster) { return {.booster = booster}; }
PrizeItem lives(int minutes) { return {.unlimitedLivesTime = TimeUtilsMS::minutes(minutes)}; }

constexpr int lastOfTheSmallPrizes = 2;

PrizeItems getRareItemsList(int index) {
    return index <= lastOfTheSmallPrizes ? PrizeItems{one(Booster::Bomb)}
                                         : PrizeItems{one(Booster::Bomb), one(Booster::Stripes)};
}

PrizeItems getRegularItemsList(int index) {
    PrizeItems items = index <= lastOfTheSmallPrizes
                           ? PrizeItems{coins(50), coins(100), lives(30)}
                           : PrizeItems{coins(150), coins(200), coins(500), lives(60)};
    for (Booster booster :
         {Booster::Start_Super, Booster::Start_BombStripe, Booster::Start_Moves5}) {
        items.push_back(one(booster));
    }
    return items;
}

// Coins come once at most.
PrizeItem takeOne(PrizeItems& items, RandomSource& random) {
    auto drawn = items.begin() + random.below(static_cast<int>(items.size()));
    PrizeItem item = *drawn;
    items.erase(drawn);
    if (item.coins > 0) {
        std::erase_if(items, [](const PrizeItem& other) { return other.coins > 0; });
    }
    return item;
}

} // namespace

int MultipleRewardedPrizes::getTotalPrizesCount(int index) {
    return index == 0 ? 1 : index == 4 ? 3 : 2;
}

BonusGift MultipleRewardedPrizes::draw(int index, int seed) {
    constexpr int percentOfRarePrizes = 6;
    SubtractiveRandom random(seed + index);
    auto count = static_cast<std::size_t>(getTotalPrizesCount(index));
    PrizeItems prizes;
    PrizeItems rare = getRareItemsList(index);
    for (std::size_t chances = rare.size(); chances > 0; --chances) {
        if (random.below(100) < percentOfRarePrizes) {
            prizes.push_back(takeOne(rare, random));
        }
    }
    PrizeItems regular = getRegularItemsList(index);
    while (prizes.size() < count) {
        prizes.push_back(takeOne(regular, random));
    }

    BonusGift gift;
    for (const PrizeItem& prize : prizes) {
        if (prize.coins > 0) {
            gift.coins = prize.coins;
        } else if (prize.unlimitedLivesTime > 0) {
            gift.unlimitedLivesTime = prize.unlimitedLivesTime;
        } else {
            gift.boosters[prize.booster] = 1;
        }
    }
    return gift;
}

} // namespace game
