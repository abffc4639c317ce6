/*
 * Walks through everything the `FeatureManager` holds after `Match3Config::init()` and asks the
 * tables of looks and icons for each entry. A feature or an aim that is added without its pictures
 * therefore fails here, with its id or icon name in the message.
 */
#include "engine/scenes/template.h"
#include "engine/values/log.h"
#include "game/assets/global_icon_storage.h"
#include "game/board_view/fruit_looks.h"
#include "game/board_view/layer_looks.h"
#include "game/components.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/pieces/standart_combinations.h"
#include "match3/features/base/auto_create_fruits.h"
#include "match3/features/base/collected_fruits.h"
#include "match3/features/base/standart_layers.h"
#include "match3/features/match3_config.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace game {
namespace {

class LooksTest : public EngineTest {};

bool isSeen(std::string_view fruit) {
    const FruitLook& look = FruitLook::of(fruit);
    return look.usual.fruit && look.usual.fruit->sprite;
}

// The board plays on with a feature that nobody can see.
TEST_F(LooksTest, EachFeatureHasItsRowAndItsPictures) {
    Match3Config::init();
    // Must stand before the lookups, since the count after the loop sees only what was logged in
    // its lifetime.
    LogCapture log;
    for (const Feature* feature : FeatureManager::Instance().features()) {
        SCOPED_TRACE(feature->getId());
        // The kind of a feature decides where its look is sought: layers by `featureName`, both
        // kinds of fruits by the name of their fruit. A feature of another kind is passed over.
        if (auto* layers = dynamic_cast<const StandartLayers*>(feature)) {
            EXPECT_FALSE(LayerLook::of(layers->config.featureName).layers.empty());
        } else if (auto* fruits = dynamic_cast<const AutoCreateFruitsFeature*>(feature)) {
            EXPECT_TRUE(isSeen(fruits->config.fruit.featureName));
        } else if (auto* collected = dynamic_cast<const CollectedFruitsFeature*>(feature)) {
            EXPECT_TRUE(isSeen(collected->config.fruit.featureName));
        }
    }
    EXPECT_EQ(log.count("Feature prefab not found"), 0);
}

// The level would show a bare number.
TEST_F(LooksTest, EachAimHasItsIcons) {
    Match3Config::init();
    registerAllComponents();
    auto& icons = Template::named("GlobalIconStorage").create<GlobalIconStorage>();
    for (const AimInfo* aim : FeatureManager::Instance().aims()) {
        bool isOfAColour = aim->taskTypeName == "AimFruits";
        // The icon of a colour aim depends on its tag, so each allowed colour is tried; other aims
        // are asked once, with tag 0.
        for (int tag : isOfAColour ? StandartCombinations::allowedColors : std::vector{0}) {
            std::string name = aim->getIconName(tag);
            EXPECT_TRUE(icons.aimIcons.getIcon(name)) << name;
            EXPECT_TRUE(icons.aimFlyIcons.getIcon(name)) << name;
        }
    }
}

} // namespace
} // namespace game
