/*
 * Hands its triangles to the painter with the sprite's region and the widget's tint; without a
 * sprite nothing is drawn.
 */
#include "engine/ui/mesh_widget.h"

#include "engine/drawing/painter.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"

namespace engine {

void MeshWidget::describe(ComponentClass& c) {
    Widget::describe(c);
    c.optional("sprite", &MeshWidget::sprite);
}

void MeshWidget::draw(Painter& painter) const {
    if (sprite) {
        painter.mesh(sprite->region(), mesh, tint());
    }
}

} // namespace engine
