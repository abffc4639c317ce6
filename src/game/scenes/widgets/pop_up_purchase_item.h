#pragma once

#include "game/scenes/widgets/state_layout.h"
#include "match3/board/host/booster.h"

#include <cstdint>
#include <memory>
#include <string>

namespace game {

// One thing of those that a pack contains: its picture and how much of it there is.
class PopUpPurchaseItem final : public Component {
public:
    enum class PurchaseModeState { Booster = 1, Coins, Lives };

    struct Item {
        PurchaseModeState state;
        std::int64_t quantity; // of unlimited lives, their time in milliseconds
        Booster boosterId{};
        std::string iconName; // of coins and lives
    };

    static void describe(ComponentClass& c);

    void init(const Item& item);
    const Item& item() const { return item_; }
    static std::shared_ptr<const Sprite> iconOf(const Item& item);
    void setIconSprite(const std::shared_ptr<const Sprite>& sprite);

private:
    Item item_{};
    // The new design shows only boosters with their icon, and has an amount for each kind.
    bool isNewDesign_ = false;
    StateLayoutOf<PurchaseModeState> purchaseModeStateLayout_;
    Ref<SpriteWidget> iconSprite_;
    Ref<CandyLabel> quantity_;
    Ref<CandyLabel> boostersQuantity_;
    Ref<CandyLabel> livesQuantity_;
};

} // namespace game
