#pragma once

#include "engine/ui/rectangle.h"

namespace engine {

// Makes an object touchable. Without a size of its own it is as large as the widget or panel
// beside it. Over a whole screen it eats every click that nothing above it wants.
class BoxCollider : public Rectangle {
public:
    static void describe(ComponentClass& c);

    Vec2 centre;
    Vec2 size;
    bool withPictures = false; // also where those below it hang over its edge, as a badge does

    Box box() const override;
};

} // namespace engine
