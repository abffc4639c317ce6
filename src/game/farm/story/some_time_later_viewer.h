#pragma once

#include "engine/objects/component.h"
#include "framework/signals/callbacks.h"
#include "game/fwd.h"

namespace game {

// Covers the farm while time passes in a story.
class SomeTimeLaterViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<UTweenManager> tween;
    Ref<Widget> background;

    void show(CallbackVoid callback);
    void hide(CallbackVoid callback); // at once if it isn't shown

private:
    void onWake() override;
};

} // namespace game
