/*
 * Gives a touchable object its area: a box around its centre, or, while its size is zero, the box
 * of what lies beside it.
 */
#include "engine/ui/collider.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"

namespace engine {

void BoxCollider::describe(ComponentClass& c) {
    c.optional("centre", &BoxCollider::centre);
    c.optional("size", &BoxCollider::size);
    c.optional("withPictures", &BoxCollider::withPictures);
}

Box BoxCollider::box() const {
    if (size == Vec2()) {
        const AnchoredRectangle* beside = object().find<Widget>();
        // A widget goes before a panel.
        beside = beside ? beside : object().find<Panel>();
        return beside ? beside->box() : Box();
    }
    return Box::around(centre, size);
}

} // namespace engine
