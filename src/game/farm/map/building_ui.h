#pragma once

#include "engine/objects/component.h"
#include "engine/ui/widget.h"
#include "framework/signals/callbacks.h"
#include "framework/tweens/tweenable.h"
#include "game/farm/fwd.h"

namespace game {

class BuildingUIPanel;

enum class BuildingUIType { None, FieldStartGrowing, FieldGather, FieldSpeedUp };

// What the player can do with the selected building. It slides up from the bottom of the screen. The
// map makes it, shows it and, when another building is selected, hides it for good.
class BuildingUI : public Component {
public:
    static constexpr float BOTTOM_SCREEN_PADDING = 30;
    static constexpr float SlideSeconds = 0.3f;

    static void describe(ComponentClass& c); // a widget's own calls it first

    Ref<UTweenable> node; // slides
    Ref<Widget> widget;   // as high as the way

    Ref<BuildingUIPanel> parentPanel;
    Ref<WorldRenderer> worldRenderer;

    virtual BuildingUIType getType() const = 0;
    virtual void show() {}
    virtual void hide() {}
    // Out of sight, while something that was dragged from it is still on its way.
    virtual void softHide() { hide(); }
    virtual void setDepth(int /*depth*/) {}
    virtual void refresh() {}

protected:
    void defaultShowAnimation(CallbackVoid callback = {});
    void defaultHideAnimation(bool destroyOnEnd);
    Vec2 getTargetPosition() const;
    Vec2 getHiddenPosition(Vec2 target) const;

private:
    void slideTo(Vec2 position, CallbackVoid callback);
};

} // namespace game
