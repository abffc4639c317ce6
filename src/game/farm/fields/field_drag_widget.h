#pragma once

#include "engine/sound/sound_clip.h"
#include "engine/values/claims.h"
#include "game/farm/map/building_ui.h"
#include "game/farm/map/product_draggable_icon.h"

#include <memory>
#include <optional>

namespace game {

class DraggableIconsScrollView;
class FieldBuilding;

// A row of things that are pulled over the fields: seeds, or the sickle. The first field that takes it
// must be the selected one. Then the row gives way, and every other field on the finger's way takes it,
// too, while the camera comes along. So one swipe does the whole land.
class FieldDragWidget : public BuildingUI {
public:
    static void describe(ComponentClass& c);

    void show() override;
    void hide() override;
    void softHide() override;
    void setDepth(int depth) override;

protected:
    using Item = ProductDraggableIcon::Item;

    // What somebody does with one field; false ends the work for as long as the finger is down.
    virtual bool isFieldSuitableForAction(const FieldBuilding& field) const = 0;
    virtual bool performActionOnField(FieldBuilding& field, const Item& item) = 0;
    virtual std::vector<Item> items() const = 0;

    void onUpdate() override;

    // Closes, and keeps the map from the player until the question is answered.
    void askInstead(std::function<void(GameScene&, CallbackSuccess)> route);

    Ref<DraggableIconsScrollView> scrollView_;

private:
    void fitIntoWindow();
    bool isTurned() const;
    void onDragged(ProductDraggableIcon& icon);
    void onDragEnded(ProductDraggableIcon& icon);
    void work(Vec2 pixel, const Item& item);
    void moveCamera(Vec2 pixel) const;

    std::shared_ptr<const SoundClip> soundOnAction_;
    int longest_ = 0;          // as the layout has it
    Vec2 window_;              // in units of the interface
    Claim cover_;              // of the map, while something is carried
    std::optional<Vec2> last_; // where it was carried in the last frame, in pixels
    bool hasBegun_ = false;
    bool isOver_ = false;
};

} // namespace game
