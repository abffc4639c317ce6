#pragma once

#include "framework/core/singleton.h"
#include "game/economy/purchase_referer.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// Nobody counts yet what players do.
class AnalyticsManager : public Singleton<AnalyticsManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    int getLosesOnCurrentLevel(int /*level*/) { return 0; }

    void logLevelBoosterUsage(const ILevelInfoExtra&, Booster) {}
    void logStartingBoosterUsage(const ILevelInfoExtra&, const std::vector<Booster>&) {}

    void logOpenLivesPopUp() {}
    void logCloseLivesPopUp() {}
    void logOpenCoinsPopup(const PurchaseReferer&) {}
    void logCloseCoinsPopup(const PurchaseReferer&) {}
    void logCoinsPurchaseSuccess(const std::string& /*purchaseId*/,
                                 std::string_view /*popUpVariant*/) {}

    void logInnerMoneyPayment(const std::string& /*productId*/, int /*quantity*/, int /*amount*/,
                              PaymentCurrency, const PurchaseReferer&) {}
    void logInnerCurrencyUsage(int /*amount*/, PaymentCurrency, const PurchaseReferer&) {}

    void logRealMoneyPaymentInitiated(const InAppProduct&, const PurchaseReferer&) {}
    void logRealMoneyPaymentCancel(const InAppProduct&, const PurchaseReferer&) {}
    void logRealMoneyPayment(const InAppProduct&, const PurchaseReferer&) {}
};

} // namespace game
