/*
 * Lists text and shadow as fields that a description must give.
 */
#include "game/board_view/score_color.h"

#include "engine/objects/field_kinds.h"

namespace game {

void ScoreColor::describe(FieldList& f) {
    f.required("text", &ScoreColor::text);
    f.required("shadow", &ScoreColor::shadow);
}

} // namespace game
