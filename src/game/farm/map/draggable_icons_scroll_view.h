#pragma once

#include "engine/scenes/template.h"
#include "framework/signals/signals.h"
#include "game/farm/map/product_draggable_icon.h"

#include <vector>

namespace game {

// A row of icons to be pulled onto something. It shows what the finger carries, above everything else;
// whoever made it decides what happens on the way.
class DraggableIconsScrollView final : public Component {
public:
    static void describe(ComponentClass& c);

    void initItems(const std::vector<ProductDraggableIcon::Item>& items);
    const std::vector<Ref<ProductDraggableIcon>>& icons() const { return icons_; }
    // Shows as many as there is room for, and begins with the first. A longer row ends in the middle of
    // an icon, so that one sees that it goes on. Answers how wide it is.
    int fitInto(int room);

    Signal<ProductDraggableIcon&> signalOnTouch;
    Signal<ProductDraggableIcon&> signalOnDragged; // each frame, also while the finger rests
    // The finger let it go. It flies back, unless `consume` is called.
    Signal<ProductDraggableIcon&> signalOnDropped;
    // Something else ended the drag, such as a call.
    Signal<ProductDraggableIcon&> signalOnCancelled;

    // What is carried, while something is.
    const Object& carried() const;
    void consume();

private:
    friend class ProductDraggableIcon;
    void press(Object& picture, bool isPressed);
    bool take(ProductDraggableIcon& icon, const Object& picture); // one at a time
    void carry(Vec3 worldPosition);
    void drop(ProductDraggableIcon& icon, bool byFinger);

    std::vector<Ref<ProductDraggableIcon>> icons_;
    Ref<ProductDraggableIcon> taken_;
    Ref<ScrollView> scrollView_;
    Ref<Grid> grid_;
    Template itemPrefab_;
    Ref<SpriteWidget> carried_;
    Ref<UTweenManager> tween_;
};

} // namespace game
