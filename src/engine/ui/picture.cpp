#include "engine/ui/picture.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/draw_list.h"
#include "engine/drawing/renderer.h"
#include "engine/ui/developer_gui.h"
#include "engine/ui/ui_tree.h"

namespace engine {

void drawPicture(DrawList& to) {
    to.clear();
    for (const Camera* camera : Camera::all()) {
        drawMap(*camera, to);
        drawUi(*camera, to);
    }
    developerGui().addTo(to);
}

} // namespace engine
