#pragma once

#include "engine/objects/component.h"
#include "framework/tweens/tweenable.h"
#include "game/assets/feature_sprite.h"
#include "match3/board/memory/shared.h"
#include "match3/board/model/fruit.h"

#include <memory>

namespace game {

// A widget that shows a still picture or a clip, and changes between them as often as it is asked
// to. Whatever it shows, it keeps its depth and size, so these may be set before or after. All
// pieces, layers and effects of the board are such sprites, and so are things that fly to a counter.
class TableSprite final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<UTweenable> node;
    Shared<Fruit> fruit; // whom it shows, if it is a piece

    const std::shared_ptr<const FeatureSprite>& spriteName() const { return activeSpriteName_; }
    void setSpriteName(std::shared_ptr<const FeatureSprite> shown);
    int depth() const { return activeDepth_; }
    void setDepth(int depth);
    int width() const { return width_; }
    void setWidth(int width);
    int height() const { return height_; }
    void setHeight(int height);
    // Only for a still picture.
    void setFixedAspect(bool isFixedAspect);

    // Whichever shows something now; the other is null.
    SpriteWidget* getSpriteRenderer() const { return sprite_.get(); }
    ClipWidget* getClipRenderer() const { return clipRenderer_.get(); }

private:
    void updateSprite();
    void activateSprite();
    void activateClip();
    void updateDimensions();
    template <class T> T& makeWidgetActive();

    std::shared_ptr<const FeatureSprite> activeSpriteName_;
    Ref<Widget> activeWidget_;
    Ref<SpriteWidget> sprite_;
    Ref<ClipWidget> clipRenderer_;
    int activeDepth_ = 0;
    int width_ = 100;
    int height_ = 100;
};

// A sprite and the node by which it is moved.
struct TableObject {
    Ref<UTweenable> node;
    Ref<TableSprite> sprite;
};

} // namespace game
