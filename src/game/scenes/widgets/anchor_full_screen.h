#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// Spreads the widget or panel beside it over the whole screen, or over another object.
class AnchorFullScreen final : public Component {
public:
    static void describe(ComponentClass& c);

    bool usePadding = false; // a little beyond the edges

    void AttachToRoot();
    void AttachTo(Object& root);
};

} // namespace game
