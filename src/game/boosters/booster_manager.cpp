/*
 * Keeps a local copy of the player's booster numbers and turns clicks and uses into signals and
 * pending actions. Numbers change in one place, updateBoosterQuantity(), fed by each player
 * update; spending only queues an action and leaves the copy alone. init() must run before the
 * numbers mean anything. The boosters chosen for the next level are stored on the device, and shop
 * rows are computed from the product list on each request.
 */
#include "game/boosters/booster_manager.h"

#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "framework/storage/key_value.h"
#include "game/analytics/analytics_manager.h"
#include "game/boosters/use_booster_action.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/shops/payments_manager.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

constexpr const char* ActiveBoosters_Key = "active_boosters";

} // namespace

void BoosterManager::init() {
    Api::Instance().signalPlayerUpdated.AddListener(
        [](const Player& player) { Instance().updateBoosterQuantity(player); });
    updateBoosterQuantity(Api::Instance().currentPlayer());
}

void BoosterManager::updateBoosterQuantity(const Player& player) {
    for (Booster booster : enumMembers<Booster>()) {
        auto index = static_cast<std::size_t>(booster);
        // The player's list may be shorter than the enum; what it lacks counts as 0.
        int quantity = index < player.boosters.size() ? player.boosters[index] : 0;
        if (quantity_[index] != quantity) {
            // Stored before the signal, so a listener that asks getBoosterQuantity() gets the new
            // number. Unchanged numbers are not signalled.
            quantity_[index] = quantity;
            signalBoosterQuantityChanged.Invoke(booster, quantity);
        }
    }
}

int BoosterManager::getBoosterQuantity(Booster booster) const {
    // A value that is no member of the enum has no name, and must not be used as an index.
    return enumName(booster).empty() ? 0 : quantity_[static_cast<std::size_t>(booster)];
}

void BoosterManager::onBoosterClick(const ILevelInfoExtra& level, Booster booster, bool canUse,
                                    bool canBuy) {
    // Using goes before buying. With some in stock but canUse false, a click still offers the shop
    // if canBuy allows it; with both false nothing happens.
    if (canUse && getBoosterQuantity(booster) > 0) {
        signalBoosterSelected.Invoke(booster);
        AnalyticsManager::Instance().logLevelBoosterUsage(level, booster);
    } else if (canBuy) {
        signalInitiateBoosterBuyPopUp.Invoke(booster);
    } else if (canUse) {
        logError("Click on zero booster + buy is not allowed " + std::string(enumName(booster)));
    }
}

void BoosterManager::decrementBooster(Booster booster) {
    // A free use leaves no action and no signalBoosterUsed. The booster stays unlimited until
    // makeNextBoosterUnlimited() is called again.
    if (isUnlimited(booster)) {
        return;
    }
    UseBoosterAction used;
    used.useBooster(static_cast<int>(booster));
    ApiPendingActions::Instance().addAction(used);
    signalBoosterUsed.Invoke(booster);
}

void BoosterManager::makeNextBoosterUnlimited(bool isUnlimited, Booster booster) {
    // Only one booster can be unlimited at a time: a new one replaces the last, and false clears
    // it whichever booster is passed.
    unlimitedBooster_ = isUnlimited ? std::optional(booster) : std::nullopt;
}

bool BoosterManager::isStartingBooster(Booster booster) {
    return std::ranges::count(getStartingBoosters(), booster) > 0;
}

std::vector<Booster> BoosterManager::getStartingBoosters() {
    return {Booster::Start_BombStripe, Booster::Start_Super, Booster::Start_Moves5};
}

std::vector<Booster> BoosterManager::getActiveBoosters() const {
    std::vector<Booster> boosters;
    for (int number :
         JSONArray::readInt(JSONArray(KeyValue::readString(ActiveBoosters_Key, "[]")))) {
        // Stored numbers that aren't starting boosters are dropped, so the cast can't bring in an
        // unknown one.
        if (isStartingBooster(Booster(number))) {
            boosters.push_back(Booster(number));
        }
    }
    return boosters;
}

void BoosterManager::setActiveBoosters(const std::vector<Booster>& boosters) {
    JSONArray numbers;
    for (Booster booster : boosters) {
        numbers.Add(static_cast<int>(booster));
    }
    KeyValue::writeString(ActiveBoosters_Key, numbers.ToString());
}

bool BoosterManager::useMultipleBoosters(const ILevelInfoExtra& level,
                                         std::vector<Booster> boosters) {
    std::ranges::sort(boosters);
    UseBoosterAction used;
    for (Booster booster : boosters) {
        // Counts duplicates: two of a kind with one in stock give 2 > 1 and fail. Nothing is spent
        // by then, because the action is still local and is queued only after the loop. An empty
        // list succeeds without an action.
        if (std::ranges::count(boosters, booster) > getBoosterQuantity(booster)) {
            return false;
        }
        used.useBooster(static_cast<int>(booster));
    }
    if (!boosters.empty()) {
        ApiPendingActions::Instance().addAction(used);
        AnalyticsManager::Instance().logStartingBoosterUsage(level, boosters);
    }
    return true;
}

std::optional<Booster> BoosterManager::getMaxStartingBooster() const {
    std::vector<Booster> starting = getStartingBoosters();
    // On a tie the first in display order wins.
    Booster most = *std::ranges::max_element(
        starting, {}, [this](Booster booster) { return getBoosterQuantity(booster); });
    return getBoosterQuantity(most) > 0 ? std::optional(most) : std::nullopt;
}

bool BoosterManager::shouldShowStarterBoosterHint() const {
    return getActiveBoosters().empty() && LifeManager::Instance().lifeQuantity() == 1 &&
           LevelManager::Instance().playerNextLevel() >=
               GameStory::STARTER_BOOSTER_HINT_MIN_LEVEL &&
           hasAtLeastOneStartingBooster();
}

std::vector<BoosterPurchase> BoosterManager::getBoosterPrice(Booster booster) const {
    std::vector<BoosterPurchase> rows;
    for (const InnerProduct& pack : ProductId_Inner::getBoosterPurhcases(booster)) {
        rows.push_back(
            {ProductId_Inner::getBoosterInfo(booster), pack.confirmationInfo->quantity, pack});
    }
    if (rows.empty()) {
        // What follows reads rows[0] and starts a search at the second row, so it needs at least
        // one.
        return rows;
    }
    auto each = [](const BoosterPurchase& row) {
        return static_cast<double>(row.product.coinsPrice) / row.boosterQuantity;
    };
    for (BoosterPurchase& row : rows) {
        // Guards both divisions. If one costs 100 and a pack of 5 costs 400, each is 80 and the
        // discount is 20; the first row compares with itself and gets 0.
        if (row.boosterQuantity > 0 && rows[0].boosterQuantity > 0 && each(rows[0]) > 0) {
            row.discount = static_cast<int>(std::nearbyint((1 - each(row) / each(rows[0])) * 100));
        }
    }
    // The first that costs more than the player usually pays, but never the smallest.
    float usual = PaymentsManager::Instance().getAverageCheck() * PaymentsManager::CoinsBase;
    // With prices 100, 200 and 400 and a usual 150, the second is marked; with a usual 500 none is
    // dearer and the last is. A single row is marked itself.
    auto popular = std::find_if(rows.begin() + 1, rows.end(), [&](const BoosterPurchase& row) {
        return static_cast<float>(row.product.coinsPrice) > usual;
    });
    (popular == rows.end() ? rows.back() : *popular).isPopular = true;
    return rows;
}

} // namespace game
