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
    // All of them can be seen: more than this room is for become smaller. Answers how much they take.
    int fitInto(int width);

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
