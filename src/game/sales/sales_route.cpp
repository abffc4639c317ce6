#include "game/sales/sales_route.h"

#include "engine/frame/task.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "game/analytics/analytics_manager.h"
#include "game/hub/choose_level_scene.h"
#include "game/sales/sale_manager.h"
#include "game/sales/sale_with_boosters_pop_up.h"
#include "game/sales/sale_with_coins_pop_up.h"
#include "game/shops/payments_manager.h"
#include "game/shops/store_purchase.h"

#include <string>
#include <utility>

namespace game {

namespace {

PurchaseReferer refererOf(const SaleInfo& info) {
    bool isSeasonal = info.look == SaleTypeState::Weekend || info.look == SaleTypeState::Halloween;
    return {isSeasonal ? RefererCategory::WeekendSalePopUp : RefererCategory::StarterPackPopUp,
            std::string(info.saleId)};
}

Task<bool> ask(GameScene& scene, const std::shared_ptr<const Sale>& sale) {
    return sale->info.look ? SaleWithBoostersPopUp::createPopUp(scene, sale)
                           : SaleWithCoinsPopUp::createPopUp(scene, sale);
}

Task<> offer(GameScene& scene, std::shared_ptr<const Sale> sale, CallbackVoid callback) {
    Task<bool> asking = ask(scene, sale);
    bool isWanted = co_await asking;
    const std::string& id = sale->offer.purchaseId;
    const InAppProduct* product = PaymentsManager::Instance().getInAppProduct(id);
    if (isWanted && product) {
        Task<bool> paying = purchaseInStore(scene, *product, refererOf(sale->info));
        if (co_await paying) {
            AnalyticsManager::Instance().logSalePurchase(std::string(sale->info.saleId), id);
        }
    }
    callback();
}

} // namespace

void SalesRoute::miniRoute(GameScene& scene, MiniRouteParams& /*args*/, CallbackVoid callback) {
    std::shared_ptr<const Sale> sale =
        dynamic_cast<ChooseLevelScene*>(&scene) ? SaleManager::Instance().getActiveSale() : nullptr;
    if (sale && platform().store->isAvailable() && SaleManager::isTimeToShowPopUp(*sale)) {
        SaleManager::commitSaleInfoLastPopUp(*sale);
        startRoute(scene, std::move(sale), std::move(callback));
    } else {
        callback();
    }
}

void SalesRoute::startRoute(GameScene& scene, std::shared_ptr<const Sale> sale,
                            CallbackVoid callback) {
    offer(scene, std::move(sale), std::move(callback));
}

} // namespace game
