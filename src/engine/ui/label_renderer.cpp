/*
 * Draws the label on its own object, looking it up when it has none.
 */
#include "engine/ui/label_renderer.h"

#include "engine/objects/object.h"
#include "engine/ui/label.h"

namespace engine {

void LabelRenderer::draw(Painter& painter) const {
    if (!label_) {
        label_ = object().find<Label>();
    }
    if (label_) {
        label_->draw(painter);
    }
}

} // namespace engine
