#pragma once

#include "engine/drawing/sprite.h"
#include "engine/ui/drag_item.h"
#include "game/farm/fwd.h"
#include "game/scenes/tutorial/builder_tutorial_show_drag.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>

namespace game {

class CrystalsPriceLabel;
class DraggableIconsScrollView;

// Something in a row that the player pulls up and onto something else: a seed, feed, a loaf to bake.
// Moved sideways it scrolls the row instead.
class ProductDraggableIcon final : public DragItem, public HandLoad {
public:
    static void describe(ComponentClass& c);

    enum class Look { Idle, Chosen, Locked };
    struct Item {
        std::shared_ptr<const Sprite> icon;
        const BarnProduct* product = nullptr; // null for a tool
        bool isLocked = false;                // shown, but not to be pulled yet
        int crystals = 0;                     // that each use costs
        bool isAlone = false; // without a row to scroll, it follows the finger anywhere at once
    };

    const Item& item() const { return item_; }
    std::shared_ptr<const Sprite> pictureInHand() const override { return item_.icon; }
    void showItem(const Item& item, DraggableIconsScrollView& row);
    void setChosen(bool chosen);
    bool isAway() const { return isAway_; } // from the row, since it was pressed

private:
    void onPress(bool pressed) override;
    void onDragRequested() override;
    void onTaken() override;
    void onCarried(Vec2 pixels) override;
    void onDropped(Object* below) override;
    void onUpdate() override;
    Vec2 dragged() const; // since the press, in units of the interface

    Item item_;
    bool isAway_ = false;
    Vec3 grip_; // from the finger to the picture, as it was pressed
    Ref<DraggableIconsScrollView> row_;
    Ref<SpriteWidget> iconPlace_;
    Ref<Label> lockedLabel_;
    Ref<CrystalsPriceLabel> price_;
    StateLayoutOf<Look> stateLayout_;
};

} // namespace game
