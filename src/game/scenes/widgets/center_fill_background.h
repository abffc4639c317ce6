#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace engine {
class UiRoot;
}

namespace game {

// Makes a picture so high that it covers the screen, also one that is wider than its widget.
class CenterFillBackground final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<SpriteWidget> background;
    Ref<UiRoot> root; // tells how high the screen is

    void refresh();

private:
    void onStart() override { refresh(); }
};

} // namespace game
