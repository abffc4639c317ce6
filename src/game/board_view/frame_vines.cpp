#include "game/board_view/frame_vines.h"

#include "engine/drawing/sprite_library.h"
#include "engine/ui/sprite_widget.h"
#include "match3/board/model/table.h"
#include "match3/features/tap.h"

#include <optional>

namespace game {

namespace {

// In cells: the picture, and its middle as seen from the corner.
constexpr Vec2 size{1.5f, 1.286f};
constexpr Vec2 middle{0.365f, 0.26f};

struct Corner {
    Vec2 inwards; // the side on which its only cell lies
    Vec2 wanted;  // of all such corners, the one furthest this way
    Mirror mirror;

    float fits(Vec2 point) const { return point.x * wanted.x + point.y * wanted.y; }
};
constexpr Corner corners[] = {
    {{1, -1}, {-1, 10}, Mirror::None},
    {{-1, -1}, {10, -1}, Mirror::Horizontal},
    {{1, 1}, {1, -10}, Mirror::Vertical},
};

const Cell* cellAt(const Table& table, Vec2 drawn) {
    const Cell* cell = table.getCell(Point(table.direction_backModifier(drawn)));
    return cell && cell->showable ? cell : nullptr;
}

// Where two cells' edges cross, the cell on that side of it.
Vec2 beside(Vec2 point, Vec2 side) { return point + (side - Vec2{1, 1}) * 0.5f; }

// A point of the grid whose only cell lies on that side. A propeller's place on the frame stays free.
bool isCorner(const Table& table, Vec2 point, Vec2 inwards) {
    for (Vec2 side : {Vec2{-1, -1}, Vec2{-1, 1}, Vec2{1, -1}, Vec2{1, 1}}) {
        if ((cellAt(table, beside(point, side)) != nullptr) != (side == inwards)) {
            return false;
        }
    }
    int propeller = TapFeature.config.layerInfo.layerId;
    return cellAt(table, beside(point, inwards))->getLayer(propeller) == 0;
}

} // namespace

void growVines(const Table& table, int cellSize, Object& ground) {
    auto cell = static_cast<float>(cellSize);
    Size cells = table.direction_widthHeight(table.width, table.height);
    for (const Corner& corner : corners) {
        std::optional<Vec2> best;
        for (int x = 0; x <= cells.width; ++x) {
            for (int y = 0; y <= cells.height; ++y) {
                Vec2 p = Point(x, y);
                if (isCorner(table, p, corner.inwards) &&
                    (!best || corner.fits(p) > corner.fits(*best))) {
                    best = p;
                }
            }
        }
        if (best) {
            Object& object = Object::create("vine", &ground);
            Vec2 place = *best + Vec2{middle.x * corner.inwards.x, middle.y * corner.inwards.y};
            object.setLocalPosition({place * cell, 0});
            auto& vine = object.add<SpriteWidget>();
            vine.setSprite(findSprite("board/vine"));
            vine.setMirror(corner.mirror);
            vine.setSize(static_cast<int>(size.x * cell), static_cast<int>(size.y * cell));
            vine.setDepth(1);
        }
    }
}

} // namespace game
