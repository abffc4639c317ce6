#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

namespace game {

class AnchorFullScreen;

// The dark cover of a tutorial. It keeps touches from what lies below, but for its bright window.
class TutorialOverlay final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<UTweenable> node; // fades, with all that is dark below it
    Ref<AnchorFullScreen> anchor;
    Ref<Panel> cover;
    Ref<Widget> windowEdge; // makes an oval of the window

    void setDepth(int depth);
    // In the space of the scene.
    void openWindow(Vec2 centre, Vec2 size);
    void closeWindow();
    void hide();

private:
    void onStart() override;

    float targetAlpha_ = 0.8f;
};

} // namespace game
