#include "engine/scenes/template.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "game/assets/global_icon_storage.h"
#include "game/components.h"
#include "support/engine_test.h"

using namespace game;

namespace {

class NamedAssetsTest : public EngineTest {};

TEST_F(NamedAssetsTest, AreFoundByNameOrToldInTheLog) {
    LogCapture log;
    const GlobalIconStorage& none = GlobalIconStorage::Instance();
    EXPECT_FALSE(none.getDefaultAvatar(0));
    EXPECT_FALSE(none.aimIcons.getIcon(""));
    EXPECT_FALSE(none.heroesLevelAnimations.getClip("").isValid());
    EXPECT_TRUE(log.lines().empty()) << "an empty name asks for nothing";
    EXPECT_FALSE(none.aimIcons.getIcon("Red"));
    EXPECT_FALSE(none.saleButtons.getExtensionPrefabObject("Jelly"));
    EXPECT_FALSE(none.heroesLevelAnimations.getClip("cow-idle").isValid());
    EXPECT_TRUE(log.has("Texture missing Red"));
    EXPECT_TRUE(log.has("Feature prefab not found: Jelly"));
    EXPECT_TRUE(log.has("Animation missing: cow-idle"));
}

TEST_F(NamedAssetsTest, TheShippedOnesOutliveScenes) {
    registerAllComponents();
    Object& scene = Object::create("scene");
    Template::named("GlobalIconStorage").create(&scene);
    scene.destroy();
    step();
    const GlobalIconStorage& icons = GlobalIconStorage::Instance();
    for (const char* booster :
         {"Bomb", "Stripes", "Start_Moves5", "Start_BombStripe", "Start_Super"}) {
        EXPECT_TRUE(icons.boosterIcons.getIcon(booster)) << booster;
    }
    EXPECT_TRUE(icons.getDefaultAvatar(0));
    EXPECT_EQ(icons.getDefaultAvatar(-1), icons.getDefaultAvatar(0));
    EXPECT_EQ(icons.getDefaultAvatar(9999), icons.getDefaultAvatar(0));
}

} // namespace
