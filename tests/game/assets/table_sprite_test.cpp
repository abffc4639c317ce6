#include "game/assets/table_sprite.h"

#include "engine/animation/clip_view.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/sprite_widget.h"
#include "game/assets/animation_utils.h"
#include "support/engine_test.h"

using namespace game;

namespace {

class TableSpriteTest : public EngineTest {
public:
    TableSpriteTest() {
        platform().resources->replace("figures/bomb.json", R"({
            "parts": [{ "name": "fuse" }],
            "clips": { "idle": { "length": 0.5, "fuse": { "rotation": [[0, 0], [0.5, 90]] } } }
        })");
        Object& object = Object::create("sprite");
        object.add<SpriteWidget>();
        object.add<UTweenable>();
        object.add<TableSprite>();
        prefab = Template::of(object);
    }
    static std::shared_ptr<FeatureSprite> clip(FeatureSprite::AnimationMode mode) {
        auto shown = std::make_shared<FeatureSprite>(findClip("bomb:idle"));
        shown->mode = mode;
        return shown;
    }

    std::shared_ptr<const Sprite> picture = std::make_shared<Sprite>("apple", Image(4, 4));
    Object& parent = Object::create("board");
    Template prefab;
};

TEST_F(TableSpriteTest, KeepsItsPlaceWhateverItShows) {
    auto [node, sprite] =
        AnimationUtils::createAnimationObjectOptimized(findClip("bomb:idle"), parent, prefab, 300);
    sprite->setWidth(95);
    sprite->setHeight(90);
    ASSERT_TRUE(sprite->getClipRenderer());
    EXPECT_TRUE(sprite->getClipRenderer()->isPlaying());

    auto still = std::make_shared<FeatureSprite>(picture);
    for (int i = 0; i < 3; ++i) { // back and forth, also within one frame
        sprite->setSpriteName(still);
        EXPECT_FALSE(sprite->getClipRenderer());
        sprite->setSpriteName(clip(FeatureSprite::AnimationMode::NoAnimation));
        EXPECT_FALSE(sprite->getSpriteRenderer());
        EXPECT_FALSE(sprite->getClipRenderer()->isPlaying());
    }
    sprite->setSpriteName(still);
    step();
    Widget* shown = sprite->object().find<Widget>();
    ASSERT_EQ(shown, sprite->getSpriteRenderer());
    EXPECT_EQ(sprite->getSpriteRenderer()->sprite(), picture);
    EXPECT_EQ(shown->depth(), 300);
    EXPECT_EQ(shown->width(), 95);
    EXPECT_EQ(shown->height(), 90);

    sprite->setSpriteName(nullptr);
    EXPECT_EQ(sprite->object().find<Widget>(), shown) << "it only becomes empty";
    EXPECT_EQ(sprite->getSpriteRenderer()->sprite(), nullptr);
}

TEST_F(TableSpriteTest, CallsBackOnlyAtTheEndOfAClip) {
    struct Case {
        const char* name;
        bool showsClip;
        bool infinite;
        const char* played;
        int calls;
    };
    const Case cases[] = {
        {"once", true, false, "bomb:idle", 1},
        {"for ever", true, true, "bomb:idle", 0},
        {"no clip", true, false, "bomb:none", 0},
        {"a still picture", false, false, "bomb:idle", 0},
    };
    for (const Case& one : cases) {
        auto [node, sprite] = AnimationUtils::createBasicOptimized(
            one.showsClip ? clip(FeatureSprite::AnimationMode::NoAnimation)
                          : std::make_shared<FeatureSprite>(picture),
            parent, prefab, 1);
        int calls = 0;
        AnimationUtils::playAnimation(*sprite, {3, 4}, 50, 60, one.infinite, findClip(one.played),
                                      [&calls] { ++calls; });
        play(2);
        EXPECT_EQ(calls, one.calls) << one.name;
        EXPECT_EQ(sprite->height(), 60) << one.name;
        EXPECT_EQ(sprite->object().localPosition(), Vec3(3, 4, 0)) << one.name;
    }
}

} // namespace
