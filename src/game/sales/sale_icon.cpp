#include "game/sales/sale_icon.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/texts/translation.h"
#include "game/assets/global_icon_storage.h"
#include "game/sales/sale_manager.h"
#include "game/sales/sales_route.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

std::int64_t SaleIcon::availableUntil() const {
    std::shared_ptr<const Sale> sale = SaleManager::Instance().getActiveSale();
    return sale && platform().store->isAvailable() ? sale->endTime : Never;
}

void SaleIcon::onNewEnd() {
    const SaleInfo& info = SaleManager::Instance().getActiveSale()->info;
    if (look_) {
        look_->destroy();
    }
    look_ = &GlobalIconStorage::Instance()
                 .saleButtons.getExtensionPrefabObject(info.saleButtonPrefabId)
                 .create(object().findChild("icon"));
    look_->findInChildren<CandyLabel>(Search::All)->setText(Translation::_(info.iconTitle));
}

void SaleIcon::open(GameScene& hub) {
    if (std::shared_ptr<const Sale> sale = SaleManager::Instance().getActiveSale()) {
        SalesRoute::startRoute(hub, std::move(sale), [] {});
    }
}

} // namespace game
