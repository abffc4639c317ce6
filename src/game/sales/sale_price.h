#pragma once

#include "game/sales/fwd.h"
#include "game/sales/sale_kinds.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

class BackwardTimer;

// What each sale says at one glance: what it costs now and before, how much that saves, and until when.
class SalePrice final : public Component {
public:
    enum class BackgroundState { Green, Pink, Blue, Halloween }; // of the old price

    static void describe(ComponentClass& c);
    void init(const Sale& sale, BackgroundState state);

private:
    void onUpdate() override { showPrices(); } // the store may name them late, and a sale ends
    void showPrices();

    SaleOffer offer_;
    std::int64_t endTime_ = 0;
    StateLayoutOf<BackgroundState> backgroundStateLayout_;
    Ref<CandyButton> priceButton_;
    Ref<Object> old_;
    Ref<CandyLabel> oldPrice_;
    Ref<CandyLabel> discount_;
    Ref<BackwardTimer> timer_;
};

} // namespace game
