/*
 * Checks a running board view against one built from scratch on the same table, and returns the
 * differences as readable text. Both views are reduced to strings, what a sprite shows and where
 * it stands, and matched by piece id, then by cell and layer. At rest, the sprites that belong to
 * neither group are counted by name as well. The fresh view hangs under an inactive object, which
 * is destroyed before the answer is returned.
 */
#include "engine/ui/widget.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/model/table.h"
#include "match3/board/pieces/standart_ids.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

// The view never draws the board anew: it starts with a picture of it, and from then on changes that
// picture record by record. So what could go wrong is found by opening a second view on the same
// board, and comparing.

namespace game {

namespace {

std::string nameOf(const TableSprite& sprite) {
    const auto& shown = sprite.spriteName();
    if (!shown) {
        return "nothing";
    }
    return shown->sprite ? shown->sprite->name() : shown->skeletalAnimation.name();
}

// What a sprite shows. Of one that moves only the kind counts, not which movement it is.
std::string pictureOf(const TableSprite& sprite) {
    // The address of the shared figure stands for the kind, so two animations of one figure count
    // as equal. Everything else is compared by name.
    const auto& shown = sprite.spriteName();
    return shown && !shown->sprite && shown->skeletalAnimation.figure()
               ? fmt::format("{}",
                             static_cast<const void*>(shown->skeletalAnimation.figure().get()))
               : nameOf(sprite);
}

std::string placeOf(const TableSprite& sprite) {
    // Positions, scales and alpha are compared in steps of 1/20, so that tiny float differences
    // don't count: 1.51 and 1.49 both give 30, while 1.53 gives 31.
    auto rounded = [](float value) { return std::lround(value * 20); };
    const UTweenable& node = *sprite.node;
    // What still waits to go off pulses.
    bool isStill = !sprite.fruit || (sprite.fruit->type != StandartFruitType::Bomb &&
                                     sprite.fruit->delayedDetonation == 0);
    // A pulsing piece has another scale at each moment, so both views report 1 for it.
    Vec2 scale = isStill ? node.getScale() : Vec2{1, 1};
    return fmt::format("{} {} x{} {} a{} w{}", rounded(node.getPosition().x),
                       rounded(node.getPosition().y), rounded(scale.x), rounded(scale.y),
                       rounded(node.getAlphaWidget()), sprite.width());
}

} // namespace

// Pass isAtRest only when nothing moves: places and leftover sprites are compared then too, and
// during a move both may rightly differ from a fresh board.
std::vector<std::string> BasicAnimation::findFaults(bool isAtRest) const {
    Object& aside = Object::create("fresh view");
    aside.setActive(false);
    auto& fresh = Template::named("Board").create<BasicAnimation>(&aside);
    fresh.setContentSize({cell_size * MAX_CELLS, cell_size * MAX_CELLS});
    fresh.registerExtensions(effects_);
    fresh.setTable(*table_info, *level_info);
    fresh.init();

    std::vector<std::string> faults;
    // The click points are neither pieces nor layers. They are entered as known from the start, or
    // they would be counted among the leftovers below.
    std::set<const TableSprite*> known{click_point.get()};
    std::set<const TableSprite*> knownFresh{fresh.click_point.get()};
    // Reports at most one fault for a pair, in the order presence, picture, place. It also marks
    // both sprites as known, which the count of leftovers relies on.
    auto compare = [&](const std::string& what, const Ref<TableSprite>& own,
                       const Ref<TableSprite>& right) {
        known.insert(own.get());
        knownFresh.insert(right.get());
        if (!own || !right) {
            if (own.get() != right.get()) {
                faults.push_back(fmt::format("{} {}", what, own ? "is too many" : "is missing"));
            }
        } else if (pictureOf(*own) != pictureOf(*right)) {
            faults.push_back(
                fmt::format("{} shows {}, not {}", what, nameOf(*own), nameOf(*right)));
        } else if (isAtRest && placeOf(*own) != placeOf(*right)) {
            faults.push_back(fmt::format("{} ({}) stands at {}, not {}", what, nameOf(*own),
                                         placeOf(*own), placeOf(*right)));
        }
    };

    // Ids are gathered from both views, so a piece that only one of them has is compared too, with
    // null on the other side.
    std::set<int> ids;
    for (const BasicAnimation* view : {this, static_cast<const BasicAnimation*>(&fresh)}) {
        view->pieces.forEach([&](int id, const TableSprite& /*sprite*/) { ids.insert(id); });
    }
    for (int id : ids) {
        compare(fmt::format("piece {}", id), pieces.find(id), fresh.pieces.find(id));
    }

    table_info->forEach([&](const Cell*, Point p) {
        auto layersOf = [p](const BasicAnimation& view) {
            auto cell = view.fruit_cells.find(p);
            return cell == view.fruit_cells.end() ? FruitCell() : cell->second;
        };
        // These are copies, so the entries that operator[] adds below don't reach the views
        // themselves.
        FruitCell own = layersOf(*this);
        FruitCell right = layersOf(fresh);
        for (const auto& [id, layer] : right.layerTextures) {
            own.layerTextures[id]; // so that what is missing is found as well
        }
        for (const auto& [id, layer] : own.layerTextures) {
            const LayerTexture& expected = right.layerTextures[id];
            std::string what = fmt::format("layer {} at {}", id, p.ToString());
            // With different layer counts the textures are bound to differ, so only the count is
            // reported.
            if (layer.layers != expected.layers) {
                faults.push_back(
                    fmt::format("{} has {} layers, not {}", what, layer.layers, expected.layers));
            } else {
                compare(what, layer.texture, expected.texture);
            }
        }
    });

    if (isAtRest) {
        auto others = [](const BasicAnimation& view, const std::set<const TableSprite*>& parts) {
            std::map<std::string, int> counts;
            for (const Ref<Widget>& zone : {view.underZone, view.fruitZone, view.scoreZone}) {
                for (const TableSprite* sprite :
                     zone->object().findAllInChildren<TableSprite>(Search::All)) {
                    if (!parts.contains(sprite)) {
                        ++counts[nameOf(*sprite)];
                    }
                }
            }
            return counts;
        };
        std::map<std::string, int> left = others(*this, known);
        // Some sprites are neither piece nor layer even on a fresh board, so only the difference
        // counts: 3 here and 1 there leave 2. A number below zero means that the fresh view has
        // more.
        for (const auto& [name, count] : others(fresh, knownFresh)) {
            left[name] -= count;
        }
        for (const auto& [name, count] : left) {
            if (count != 0) {
                faults.push_back(fmt::format("{} x {} is left on the board", count, name));
            }
        }
    }
    aside.destroy();
    return faults;
}

} // namespace game
