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

struct Row {
    std::string_view feature;
    std::string_view detonated = {}; // sounds
    std::string_view created = "create";
    std::string_view debris = "chips:fly";
};

// A new kind needs one row here, and its picture: "board/Spiral", or one for each of its colours, as
// "board/TimerFruit_red".
constexpr Row rows[] = {
    {"FindUnder", "aim_new"},       {"Spiral", "metal"},
    {"Collect1", "wood"},           {"Collect2", "metal"},
    {"MoveDown1", "cloth"},         {"MoveDown2", "cloth"},
    {"MysteryCell", "cloth"},       {"BeeHoney", "bottle"},
    {"Chameleon1", "layer_remove"}, {"Chameleon2", "layer_remove"},
    {"Chameleon3", "layer_remove"}, {"TimerFruit", "tick"},
};

ProcessValue<OrderedMap<std::string, std::unique_ptr<FruitLook>>> looks;

std::unique_ptr<FruitLook> load(std::string_view feature) {
    auto look = std::make_unique<FruitLook>();
    for (const FruitSprites::FruitDef& colour : FruitSprites::Instance().fruitSprites) {
        if (auto picture = findSprite(fmt::format("board/{}_{}", feature, colour.name))) {
            look->usual = std::make_shared<FeatureSprite>(picture);
            look->fruitSprites.set(colour.color, look->usual);
        }
    }
    if (!look->usual) {
        look->usual = std::make_shared<FeatureSprite>(findSprite(fmt::format("board/{}", feature)));
    }
    auto row = std::find_if(std::begin(rows), std::end(rows),
                            [&](const Row& known) { return known.feature == feature; });
    if (row == std::end(rows)) {
        logError(fmt::format("Feature prefab not found: {}", feature));
        return look;
    }
    look->createSound = findSound(row->created);
    look->detonateSound = findSound(row->detonated);
    look->detonationAnimation = findClip(row->debris);
    return look;
}

} // namespace

std::vector<std::string_view> FruitLook::features() {
    std::vector<std::string_view> names;
    for (const Row& row : rows) {
        names.push_back(row.feature);
    }
    return names;
}

const FruitLook& FruitLook::of(std::string_view feature) {
    std::unique_ptr<FruitLook>& look = (*looks)[feature];
    if (!look) {
        look = load(feature);
    }
    return *look;
}

const FruitLook::Shown& FruitLook::getFruitSprite(const Fruit& fruit) const {
    auto own = fruitSprites.find(fruit.color);
    return own == fruitSprites.end() ? usual : own->second;
}

} // namespace game
