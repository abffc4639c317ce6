#pragma once

#include "engine/objects/fields.h"
#include "engine/values/colour.h"
#include "game/board_view/fwd.h"

namespace game {

// How the points are written that a piece of some colour brings.
struct ScoreColor {
    static void describe(FieldList& f);

    Colour text;
    Colour shadow;
};

} // namespace game
