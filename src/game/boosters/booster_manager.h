#pragma once

#include "engine/values/event.h"
#include "framework/values/singleton.h"
#include "game/player/fwd.h"
#include "game/shops/fwd.h"
#include "game/shops/inner_product.h"
#include "game/shops/product_id_inner.h"
#include "match3/board/host/booster.h"

#include <array>
#include <optional>
#include <vector>

namespace game {

// A row of the booster shop.
struct BoosterPurchase {
    BoosterInfo boosterInfo;
    int boosterQuantity = 0;
    InnerProduct product;
    int discount = 0; // percent saved for each booster against the smallest pack
    bool isPopular = false;
};

// The player's boosters: how many there are, those chosen for the next level, and what the shop asks.
class BoosterManager : public Singleton<BoosterManager>, public BoosterStock {
public:
    static void relogin() { removeInstance(); }
    void init();

    int getBoosterQuantity(Booster booster) const;
    Event<Booster, int> signalBoosterQuantityChanged;

    // Those that are used on a cell. The level listens to these: it opens the shop, and arms the
    // booster on the board.
    SignalBooster signalInitiateBoosterBuyPopUp;
    SignalBooster signalBoosterSelected;
    SignalBooster signalBoosterUsed;
    void onBoosterClick(const ILevelInfoExtra& level, Booster booster, bool canUse, bool canBuy);
    void decrementBooster(Booster booster) override; // the board has applied it

    // Lets the player use one for nothing, as tutorials do.
    void makeNextBoosterUnlimited(bool isUnlimited, Booster booster);
    bool isUnlimited(Booster booster) const { return unlimitedBooster_ == booster; }

    // Those that are chosen before a level.
    static bool isStartingBooster(Booster booster);
    static std::vector<Booster> getStartingBoosters(); // in the order in which they are shown
    std::vector<Booster> getActiveBoosters() const; // chosen for the next level; kept on the device
    void setActiveBoosters(const std::vector<Booster>& boosters);
    // Spends them all, or none and answers false when one is missing.
    bool useMultipleBoosters(const ILevelInfoExtra& level, std::vector<Booster> boosters);
    bool hasAtLeastOneStartingBooster() const { return getMaxStartingBooster().has_value(); }
    std::optional<Booster> getMaxStartingBooster() const; // of which there are most
    bool shouldShowStarterBoosterHint() const;

    std::vector<BoosterPurchase> getBoosterPrice(Booster booster) const;

private:
    void updateBoosterQuantity(const Player& player);

    std::array<int, 5> quantity_{};
    std::optional<Booster> unlimitedBooster_;
};

} // namespace game
