#pragma once

#include "engine/values/ordered_map.h"
#include "framework/values/singleton.h"
#include "game/shops/fwd.h"
#include "game/shops/in_app_product.h"
#include "game/shops/payment_confirmation_info.h"
#include "game/shops/product_id.h"
#include "match3/board/host/booster.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// A row of the shop.
struct CoinsPurchase {
    enum class Type { Coins = 1, Crystals, CoinsPack };
    enum class Offer { None, BestOffer, MostPopular };

    Type type = Type::Coins;
    InAppProduct product;
    int quantity = 0; // of coins or crystals
    Offer offer = Offer::None;

    // Of packs.
    std::int64_t unlimitedLivesTime = 0;
    OrderedMap<Booster, int> boosters;
    std::string name; // translated where it is shown
    std::string iconId;

    PaymentConfirmationInfo confirmationInfo() const;
};
using CoinsPurchasePtr = std::shared_ptr<CoinsPurchase>;
using CoinsPurchases = std::vector<CoinsPurchasePtr>;

// What is for sale for real money, and what of it a player is shown: that depends on what he has paid
// before. Payments are in whole dollars.
class PaymentsManager : public Singleton<PaymentsManager> {
public:
    enum class CoinsPopUpVariant { Default, Level1, Level2, Level3, FullList };
    static constexpr int CoinsBase = 1000; // what a dollar is worth where offers are compared

    static void relogin() { removeInstance(); }
    void init(); // takes everything from the price list

    // Null for an id that isn't for sale.
    const InAppProduct* getInAppProduct(std::string_view id) const;
    CoinsPurchasePtr getPurchase(std::string_view id) const;
    const PaymentConfirmationInfo* getConfirmationInfo(std::string_view productId) const;

    CoinsPurchases getCoinsList() const;
    CoinsPurchases getCrystalsList() const;
    CoinsPurchases getCoinsPacksList() const;
    // The few that suit the player.
    CoinsPurchases getSelectedCoinsList() const;
    CoinsPurchases getSelectedCoinsPacksList() const;
    int getPurchasesLevel() const; // from 0 to 3

    // Null when nothing suits the player.
    const Purchase* getAverageCheckPurchase() const;
    const Purchase* getHigherCheckPurchase() const;
    const Purchase* getWeekendSale() const;

    int getTransactionsCount() const;
    int getTotalCheck() const;
    bool hasMadeRealPayments() const { return getTransactionsCount() > 0; }
    float getAverageCheck() const;                       // of the last five
    int getHighestCheck(int lastTransactionsOnly) const; // of all with 0

    // The free five moves that a new player is shown once, when a level is lost.
    void savePlayerBoughtPlus5Moves();
    void savePlayerPlus5MovesTutorial();
    bool canShowPlus5MovesTutorial() const;

private:
    using Ids = std::vector<std::string_view>;
    void add(std::string_view id, PaymentCategory category);
    void addFixed(std::string_view id, PaymentCategory category, int cents);
    CoinsPurchases getCoinsPurchasesList(const Ids& ids) const;
    CoinsPurchases getPurchaseList(const Ids& ids) const;

    OrderedMap<std::string, InAppProduct> products_;
    OrderedMap<std::string, CoinsPurchasePtr> coinsPurchases_;
    OrderedMap<std::string, PaymentConfirmationInfo> confirmations_;
};

} // namespace game
