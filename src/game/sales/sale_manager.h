#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/sales/sale_kinds.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace game {

struct Sale {
    const SaleInfo& info;
    SaleOffer offer;
    std::int64_t endTime;
};

// At most one sale at a time, for a while, and only on this device. What it has to remember stays there
// when somebody else logs in.
class SaleManager : public Singleton<SaleManager> {
public:
    static void relogin() { removeInstance(); }

    // Ends the one whose time is up, and starts the next that is due; null when there is none. It can
    // end while somebody shows it.
    std::shared_ptr<const Sale> getActiveSale();
    bool isSaleActive(std::string_view saleId);
    // Its product was bought or delivered.
    void endSaleIfItIsActive(std::string_view productId);
    SignalVoid saleFinished;

    // How often the hub shows its pop-up by itself.
    static bool isTimeToShowPopUp(const Sale& sale);
    static void commitSaleInfoLastPopUp(const Sale& sale);

    // When the last of all other kinds ended or will end; 0 for never.
    static std::int64_t timeOfTheLastSaleEnd(std::string_view idToExclude);

    // "-60%": in tens, halves up.
    static std::string formatDiscount(int percents);

private:
    void readActiveSale();
    void startNewSale();
    void finishActiveSale();

    std::shared_ptr<const Sale> activeSale_;
};

} // namespace game
