#include "support/screen_picture.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/rasterise.h"
#include "engine/drawing/screen.h"
#include "engine/ui/picture.h"

engine::Image pictureOfScreen() {
    engine::DrawList seen;
    engine::drawPicture(seen);
    return engine::rasterise(seen, engine::screen().size);
}
