#include "framework/ui/texture_effects.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "framework/tweens/tween_manager.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ElementsAre;

// A picture of one row; each number is a grey.
Image greys(std::vector<int> values) {
    Image image(static_cast<int>(values.size()), 1);
    for (std::size_t i = 0; i < values.size(); ++i) {
        std::fill_n(image.at(static_cast<int>(i), 0), 4, static_cast<std::uint8_t>(values[i]));
    }
    return image;
}
std::vector<int> greysOf(const Image& image) {
    std::vector<int> values;
    for (int x = 0; x < image.width; ++x) {
        values.push_back(image.at(x, 0)[0]);
    }
    return values;
}

class TextureEffectsTest : public EngineTest {
public:
    SpriteWidget& sprite(Vec2 position, Image image) {
        auto& made = Object::create("sprite").add<SpriteWidget>();
        made.object().setLocalPosition(position);
        made.setSprite(std::make_shared<Sprite>("test", std::move(image)));
        return made;
    }
};

TEST_F(TextureEffectsTest, TintsASpriteWhileEnabled) {
    SpriteWidget& widget = sprite({}, greys({255}));
    widget.setShade({0.5f, 1, 1, 1});
    auto& effect = widget.object().add<ColorMultiplyEffect>();
    effect.setColorMultiplier({1, 0, 0, 1});
    EXPECT_EQ(widget.shade(), (Colour{1, 0, 0, 1}));
    effect.setEnabled(false);
    effect.setColorMultiplier({0, 0, 0, 1});
    EXPECT_EQ(widget.shade(), (Colour{0.5f, 1, 1, 1}));
    effect.setEnabled(true);
    EXPECT_EQ(widget.shade(), (Colour{0, 0, 0, 1}));
    Object::create("no sprite").add<ColorMultiplyEffect>().setColorMultiplier({});
}

TEST_F(TextureEffectsTest, ATweenAddsTheTintThatItChanges) {
    SpriteWidget& widget = sprite({}, greys({255}));
    auto& tween = Object::create("view").add<UTweenManager>();
    tween.runAction(&widget.object().add<UTweenable>(),
                    ColorMultiplyEffect::ColorTo(1, {0, 1, 1, 0.5f}));
    step(0.5f);
    EXPECT_EQ(widget.shade(), (Colour{0.5f, 1, 1, 0.75f}));
}

TEST_F(TextureEffectsTest, AppliesPassesInTheirOrder) {
    auto add = [](int amount) {
        return [amount](const Image& image) { return greys({greysOf(image)[0] * 2 + amount}); };
    };
    EXPECT_THAT(greysOf(PostProcess::applyMaterial(greys({1}), {"m", {add(1), add(0)}})),
                ElementsAre(6));
    EXPECT_THAT(greysOf(PostProcess::applyMaterial(greys({1}), {"m", {add(1), add(0), add(3)}})),
                ElementsAre(15));
}

TEST_F(TextureEffectsTest, MultipliesEachSpriteByWhatLiesOverIt) {
    auto& camera = Object::create("camera").add<Camera>();
    auto& root = Object::create("root").add<Widget>();
    root.setSize(400, 100);
    EXPECT_EQ(TexturesBlendUtility::makeRectAccordingToWidget(camera, root, 3).width, 133);
    EXPECT_EQ(camera.orthographicSize, 50);

    auto& lamp = Object::create("lamp").add<SpriteRenderer>();
    lamp.sprite = std::make_shared<Sprite>(
        "light", 2, 1,
        [](float) {
            return greys({255, 255});
        },
        SpriteOptions{.pixelsPerUnit = 0.01f});
    lamp.object().setLocalPosition(Vec2{100, 0});
    EXPECT_THAT(greysOf(TexturesBlendUtility::makeRectAccordingToWidget(camera, root, 100)),
                ElementsAre(0, 0, 255, 255));

    SpriteWidget& left = sprite({-150, 0}, greys({255, 100}));
    SpriteWidget& right = sprite({100, 0}, greys({255, 255}));
    right.setWidth(200);
    auto shadow = std::make_shared<Image>(greys({51, 255, 0, 102}));
    for (int times = 0; times < 2; ++times) {
        TexturesBlendUtility::blendAll({&left.object().findOrAdd<TwoTextureBlend>(),
                                        &right.object().findOrAdd<TwoTextureBlend>()},
                                       camera, shadow);
    }
    EXPECT_THAT(greysOf(left.sprite()->image()), ElementsAre(51, 20));
    EXPECT_THAT(greysOf(right.sprite()->image()), ElementsAre(0, 102));
}

} // namespace
} // namespace framework
