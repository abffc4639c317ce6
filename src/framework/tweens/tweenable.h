#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "framework/fwd.h"

#include <optional>
#include <vector>

namespace engine {
class AnchoredRectangle;
class ProgressBar;
class SpriteRenderer;
class SpriteWidget;
} // namespace engine

namespace framework {

// The node of an animated object: tween actions read and write the object's values through it, and
// so do views that put things in their place. A value whose component the object lacks throws.
class UTweenable final : public Component {
public:
    static void describe(ComponentClass& c);

    // Positions move the widget with its anchors, so that these don't pull it back.
    bool AnchoredUIWidgetMode = false;

    // Local x and y; z stays.
    Vec2 getPosition() const;
    void setPosition(Vec2 position);
    Vec2 getScale() const;
    void setScale(Vec2 scale);
    // In degrees, and not reduced to one turn: the value last set, once there is one.
    float getRotation() const;
    void setRotation(float rotation);

    // Of the widget or panel.
    float getAlphaWidget() const;
    void setAlphaWidget(float alpha);
    float getAlphaSprite() const;
    void setAlphaSprite(float alpha);
    // Shades of grey.
    float getColorSprite() const;
    void setColorSprite(float color);
    float getColorSprite2D() const;
    void setColorSprite2D(float color);
    float getProgressValue() const;
    void setProgressValue(float value);

    void UpdateAnchors();

    // What runs on this node.
    std::vector<UTweenActionPtr> _actions;
    Ref<UTweenManager> _manager;

    // Warns of running actions that animate the same as this one.
    void debugFindDuplicateActions(const UTweenAction& action) const;

private:
    void onDestroy() override;

    template <class T> T* find(Ref<T>& cached) const;
    template <class T> T& need(Ref<T>& cached) const;

    mutable std::optional<float> rotation_;
    mutable Ref<AnchoredRectangle> rectangle_;
    mutable Ref<SpriteWidget> sprite2D_;
    mutable Ref<SpriteRenderer> sprite_;
    mutable Ref<ProgressBar> progressBar_;
};

} // namespace framework
