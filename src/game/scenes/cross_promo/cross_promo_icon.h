#pragma once

#include "game/scenes/widgets/state_layout.h"

namespace game {

// The hub's way to our other games. It looks special while Frennick is among them.
class CrossPromoIcon final : public Component {
public:
    enum class PromoType { Standard, Frennick };

    static void describe(ComponentClass& c);

private:
    void onEnable() override;

    StateLayoutOf<PromoType> promoIconLayout_;
};

} // namespace game
