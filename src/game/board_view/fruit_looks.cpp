/*
 * Builds and keeps the look of each feature's piece: pictures, debris and sounds. The first
 * request for a name goes through loadFruit, which tries a picture for each standard colour, then
 * a single one, and takes sounds and debris colour from the table. Later requests get the stored
 * look, from which a piece's colour picks the entry.
 */
#include "game/board_view/fruit_looks.h"

#include "engine/drawing/sprite_library.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "game/board_view/fruit_sprites.h"
#include "match3/board/model/fruit.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>

namespace game {

namespace {

struct FruitRow {
    std::string_view feature;
    std::string_view detonated = {}; // a sound
    int debris = 0xffffff;           // the colour of what flies off
};

// A new kind needs one row here, and its picture: "board/Spiral", or one for each of its colours, as
// "board/TimerFruit_red". Coloured ones burst like a vegetable of their colour.
constexpr FruitRow fruitRows[] = {
    {"FindUnder", "aim_new", 0xff8fb8}, {"Spiral", "metal", 0xa3b8c9},
    {"Collect1", "wood", 0xe39a4a},     {"Collect2", "metal", 0x8fa3bd},
    {"MoveDown1", "cloth", 0xf4d8a4},   {"MoveDown2", "cloth", 0x35c4b5},
    {"MysteryCell", "cloth", 0xd9bd92}, {"BeeHoney", "bottle"},
    {"Chameleon1", "layer_remove"},     {"Chameleon2", "layer_remove"},
    {"Chameleon3", "layer_remove"},     {"TimerFruit", "tick"},
};

// Holds pointers, so a reference handed out by FruitLook::of still points to the same look after
// other features are added.
ProcessValue<OrderedMap<std::string, std::unique_ptr<FruitLook>>> fruitLooks;

std::unique_ptr<FruitLook> loadFruit(std::string_view feature) {
    auto look = std::make_unique<FruitLook>();
    for (const FruitSprites::FruitDef& colour : FruitSprites::Instance().fruitSprites) {
        if (auto picture = findSprite(fmt::format("board/{}_{}", feature, colour.name))) {
            // The usual look is overwritten by each colour found and ends as the last one, which a
            // piece gets if its own colour has no picture. With red and blue found in this order,
            // a green piece looks blue.
            look->usual = {std::make_shared<FeatureSprite>(picture), {colour.particleDetonation}};
            look->colours.set(colour.color, look->usual);
        }
    }
    bool isColoured = !look->colours.empty();
    if (!isColoured) {
        look->usual.fruit =
            std::make_shared<FeatureSprite>(findSprite(fmt::format("board/{}", feature)));
    }
    auto row = std::find_if(std::begin(fruitRows), std::end(fruitRows),
                            [&](const FruitRow& known) { return known.feature == feature; });
    // A feature without a row keeps its pictures but gets no sounds or tinted chips. The look is
    // stored all the same, so the error is logged at the first request and not at each.
    if (row == std::end(fruitRows)) {
        logError(fmt::format("Feature prefab not found: {}", feature));
        return look;
    }
    look->createSound = findSound("create");
    look->detonateSound = findSound(row->detonated);
    // Coloured looks already have the burst of their vegetable from the loop above; the row's
    // colour would not fit them.
    if (!isColoured) {
        look->usual.debris = {findClip("chips:fly"), Debris::rgb(row->debris)};
    }
    return look;
}

} // namespace

std::vector<std::string_view> FruitLook::features() {
    std::vector<std::string_view> names;
    for (const FruitRow& row : fruitRows) {
        names.push_back(row.feature);
    }
    return names;
}

// The slot stays valid while loading, since loadFruit doesn't touch this map.
const FruitLook& FruitLook::of(std::string_view feature) {
    std::unique_ptr<FruitLook>& look = (*fruitLooks)[feature];
    if (!look) {
        look = loadFruit(feature);
    }
    return *look;
}

const FruitLook::Coloured& FruitLook::lookOf(const Fruit& fruit) const {
    auto own = colours.find(fruit.color);
    return own == colours.end() ? usual : own->second;
}

} // namespace game
