#pragma once

#include "engine/objects/component.h"
#include "engine/scenes/template.h"
#include "engine/values/vector.h"
#include "game/scenes/fwd.h"
#include "game/shops/fwd.h"

#include <vector>

namespace game {

class PopUpPurchaseItem;

// What is in a gift, side by side. From here it flies to where the player keeps it.
class GiftView final : public Component {
public:
    static void describe(ComponentClass& c);

    // One thing after another grows to its size.
    void show(const BonusGift& gift);
    // Before the gift is given to the player, whose counters go up as things land.
    void flyHome(const GameScene& scene);

private:
    void fit() const;

    Template prefabItem_;
    Vec2 room_;
    std::vector<Ref<PopUpPurchaseItem>> items_;
};

} // namespace game
