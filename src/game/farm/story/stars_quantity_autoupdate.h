#pragma once

#include "game/shops/currency_counters.h"

namespace game {

// A label that follows the player's stars.
class StarsQuantityAutoupdate final : public FlownCounter {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    int quantity() const override;
};

} // namespace game
