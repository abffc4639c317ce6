#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/fwd.h"

#include <string>

namespace game {

struct ISaleInfo {
    virtual ~ISaleInfo() = default;
    virtual std::string getSaleButtonPrefabId() const = 0;
};

struct Sale {
    const ISaleInfo* info = nullptr;
};

// There are no sales yet.
class SaleManager : public Singleton<SaleManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    const Sale* getActiveSale() { return nullptr; }
    bool isSaleActive(std::string_view /*saleId*/) { return false; }

    // Its product was bought.
    void endSaleIfItIsActive(const std::string& /*productId*/) {}

    SignalVoid saleFinished;
};

} // namespace game
