#include "engine/ui/collider.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/widget.h"

namespace engine {

void BoxCollider::describe(ComponentClass& c) {
    c.optional("centre", &BoxCollider::centre);
    c.optional("size", &BoxCollider::size);
}

Box BoxCollider::box() const {
    if (size == Vec2()) {
        const Widget* widget = object().find<Widget>();
        return widget ? widget->box() : Box();
    }
    return Box::around(centre, size);
}

} // namespace engine
