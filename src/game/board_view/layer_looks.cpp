/*
 * Builds and keeps the look of each layer feature: one sprite for each number of layers, with
 * sounds, debris and a few drawing values. The first request for a name loads numbered pictures
 * until one is missing and fills in the rest from the table. Later requests return the stored
 * look, and getSprite turns a layer count into a picture.
 */
#include "game/board_view/layer_looks.h"

#include "engine/drawing/sprite_library.h"
#include "engine/values/log.h"
#include "engine/values/ordered_map.h"
#include "engine/values/process_value.h"
#include "game/board_view/animation_extension.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>

namespace game {

namespace {

// Most rows are filled by position, so a new field belongs at the end; put elsewhere, it would
// shift their values. To reach the arrival clip, a row has to spell out size and lift as well, as
// Chocolate does with 1 and 0.
struct LayerRow {
    std::string_view feature;
    std::string_view removed = {}; // sounds
    std::string_view added = {};
    std::string_view debris = {};
    int colour = 0xffffff; // of all that flies
    float fruitSize = 1;
    int lift = 0;
    std::string_view arrival = {};
};

// A new kind needs one row here, and its pictures: "board/Beton_1" shows one layer, "board/Beton_2"
// two, and so on. One that has a figure of its name moves like that.
constexpr LayerRow layerRows[] = {
    {"Beton", "box", "layer_add", "splinters:fly", 0xffffff},
    {"RedBeton", "box", "layer_add", "chips:fly", 0xf0382c},
    {"OrangeBeton", "box", "layer_add", "chips:fly", 0xff8416},
    {"YellowBeton", "box", "layer_add", "chips:fly", 0xffcb1f},
    {"GreenBeton", "box", "layer_add", "chips:fly", 0x5cbb2a},
    {"BlueBeton", "box", "layer_add", "chips:fly", 0x2f86f2},
    {"VioletBeton", "box", "layer_add", "chips:fly", 0x9a43dd},
    {"Jelly", "grass", "grass", "chips:fly", 0x8fc955},
    {"Grate", "grate", "grate", "chips:fly", 0xa3b8c9, 0.86f},
    {"Shell", "chick", "layer_add", "chips:fly", 0xfff1d2},
    {"BlackShell", "sunflower", "layer_add", "chips:fly", 0xffcb1f},
    {"Gum", "ice", "ice", "chips:fly", 0xc9f1fb},
    {"Honey", "cheese", "cheese", "chips:fly", 0xffd75a},
    {"Rock", "stump", "layer_add", "splinters:fly", 0xffffff},
    {"Chocolate", "chocolate", "chocolate", "chips:fly", 0xa0603c, 1, 0, "chips:land"},
    {"ChocolateMaker"},
    {"FindUnderLayer", "leaves", "leaves", "chips:fly", 0xff8416, 0.75f},
    {"FindUnderBigCover", "cloth", "cloth", "chips:fly", 0xe8e0ff},
    {"FindUnderBig", "hen"},
    {"MultiCake", "basket", "layer_add", "straws:fly", 0xffffff},
    {.feature = "Plate", .lift = 1}, // else some grass hides it, and some lies below
    {"PortalIn"},
    {"PortalOut"},
    {"MoveDownLayer"},
    {"Tap", "create", "create"},
    {"RollOut", "straw", "straw", "straws:fly", 0xffffff, 1, 0, "straws:land"},
    {"RollOutCreator", "straw", "straw", "straws:fly", 0xffffff},
    {"FruitCreator2", "grass", "grass"},
    {"FruitCreator5", "grass", "grass"},
    {"FruitCreator6", "grass", "grass"},
    {"PositiveFlying", "wings"},
    {"NegativeFlying", "wings"},
    {.feature = "ColorEater1", .fruitSize = 0.75f}, // which it hides
    {.feature = "ColorEater2", .fruitSize = 0.75f},
    {.feature = "ColorEater3", .fruitSize = 0.75f},
    {.feature = "ColorEater4", .fruitSize = 0.75f},
    {.feature = "ColorEater5", .fruitSize = 0.75f},
    {.feature = "ColorEater6", .fruitSize = 0.75f},
};

// The looks lie behind pointers, so references from LayerLook::of stay good when the map gets more
// entries.
ProcessValue<OrderedMap<std::string, std::unique_ptr<LayerLook>>> layerLooks;

std::unique_ptr<LayerLook> loadLayer(std::string_view feature) {
    auto look = std::make_unique<LayerLook>();
    // One idle clip is shared by all layer counts of the feature; the pictures tell the counts
    // apart.
    SkeletalClip idle = findClip(fmt::format("{}:idle", feature));
    // The first gap ends the search: with pictures 1, 2 and 4, two are loaded and the fourth is
    // never asked for. A feature without a picture 1 ends up with no sprites, which getSprite
    // answers with null.
    for (int count = 1;; ++count) {
        auto picture = findSprite(fmt::format("board/{}_{}", feature, count));
        if (!picture) {
            break;
        }
        FeatureSprite shown =
            idle.isValid() ? FeatureSprite(idle, picture) : FeatureSprite(picture);
        // Set before the sprite goes into the list, which hands it out as const.
        shown.mode = FeatureSprite::AnimationMode::PlayInfinite;
        look->layers.push_back(std::make_shared<FeatureSprite>(std::move(shown)));
    }
    auto row = std::find_if(std::begin(layerRows), std::end(layerRows),
                            [&](const LayerRow& known) { return known.feature == feature; });
    // Without a row the pictures found so far are kept, while sounds, clips, size and lift stay at
    // the defaults of LayerLook. Since the caller stores this look too, the error is logged once
    // and not at each request.
    if (row == std::end(layerRows)) {
        logError(fmt::format("Feature prefab not found: {}", feature));
        return look;
    }
    look->soundRemoveLayer = findSound(row->removed);
    look->soundAddLayer = findSound(row->added);
    look->detonateAnimation = findClip(row->debris);
    look->addLayerAnimation = findClip(row->arrival);
    // One colour for the whole look; rows with 0xffffff leave it white.
    look->detonateParticlesColor = Debris::rgb(row->colour);
    look->fruitSize = row->fruitSize;
    look->lift = row->lift;
    return look;
}

} // namespace

// Names come in table order and view string literals, so they stay valid after the call.
std::vector<std::string_view> LayerLook::features() {
    std::vector<std::string_view> names;
    for (const LayerRow& row : layerRows) {
        names.push_back(row.feature);
    }
    return names;
}

// An empty slot means that the feature hasn't been asked for yet. loadLayer leaves this map alone,
// so the reference to the slot holds until the result is put in.
const LayerLook& LayerLook::of(std::string_view feature) {
    std::unique_ptr<LayerLook>& look = (*layerLooks)[feature];
    if (!look) {
        look = loadLayer(feature);
    }
    return *look;
}

// Counts below 1 have to be turned away before the cast, where a negative number would become a
// huge one and pick the last picture.
LayerLook::Shown LayerLook::getSprite(int layer_number) const {
    if (layer_number < 1 || layers.empty()) {
        return nullptr;
    }
    // More layers than pictures show the last picture: with three loaded, 2 gives index 1, and 5
    // is cut to 3 and gives index 2.
    return layers[std::min(static_cast<std::size_t>(layer_number), layers.size()) - 1];
}

} // namespace game
