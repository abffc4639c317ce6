/*
 * Checks two overlays that lie over the whole screen: a black one that catches taps and one that
 * blurs what is behind it. The fixture puts a white left half and a click area at the back, and
 * addOverlay() places an overlay above them. Taps are counted on both sides, and the blur is
 * judged by the radius and by pixels of the drawn picture.
 */
#include "bootstrap/ui/blur_overlay.h"
#include "engine/drawing/draw_list.h"
#include "engine/drawing/rasterise.h"
#include "engine/ui/button.h"
#include "engine/ui/picture.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/ui_test.h"

#include <memory>

namespace bootstrap {
namespace {

class OverlaysTest : public UiTest {
public:
    OverlaysTest() {
        behind.clicked.AddListener([this] { ++clicksBehind; });
        add<SpriteWidget>(root, {-480, 0}, 960, 1080).setSprite(white); // half of the screen
    }

    template <class Overlay, class W> Overlay& addOverlay() {
        W& widget = add<W>(root);
        // In front of what the fixture made, which stays at the default depth; a pop-up goes in
        // front with 2.
        widget.setDepth(1);
        widget.fill(root);
        widget.object().template add<BoxCollider>();
        return widget.object().template add<Overlay>();
    }
    // How bright the screen is there, of 255.
    int brightnessAt(int x) {
        DrawList seen;
        drawPicture(seen);
        // Drawn at a quarter of the size to save time, so x is divided by 4, and 135 is the middle
        // row, 540 / 4.
        return *rasterise(seen, screen().size, 0.25f).at(x / 4, 135);
    }

    std::shared_ptr<const Sprite> white = [] {
        Image pixel(1, 1);
        std::ranges::fill(pixel.pixels, std::uint8_t{255});
        return std::make_shared<Sprite>("white", pixel);
    }();
    ClickArea& behind = [this]() -> ClickArea& {
        Object& object = add(root, {}, 1920, 1080).object();
        object.add<BoxCollider>();
        return object.add<ClickArea>();
    }();
    int clicksBehind = 0;
};

TEST_F(OverlaysTest, TapsArriveOnlyWhileItIsShownAndGoThroughOtherwise) {
    auto& overlay = addOverlay<BlackOverlay, Widget>();
    int clicks = 0;
    overlay.signalOnClick.AddListener([&] { ++clicks; });
    // Not shown yet, so the overlay must let the tap through although it covers the screen.
    click(Vec2{1, 1});
    EXPECT_EQ(clicksBehind, 1);

    overlay.show();
    play(0.3f);
    click(Vec2{1900, 1});
    EXPECT_EQ(clicks, 1);
    EXPECT_FLOAT_EQ(overlay.object().find<Widget>()->alpha(), 0.6f);

    overlay.hide();
    // Tapped before the fading is over: from hide() on, taps go to what is behind.
    click(Vec2{1, 1000});
    play(0.3f);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(clicksBehind, 2);
    EXPECT_EQ(overlay.object().find<Widget>()->alpha(), 0);
}

TEST_F(OverlaysTest, BlursWhatLiesBehindAndNothingInFront) {
    auto& overlay = addOverlay<BlurOverlay, BlurWidget>();
    auto& popUp = add<SpriteWidget>(root, {300, 0}, 8, 1080);
    popUp.setSprite(white);
    popUp.setDepth(2);
    auto& blur = *overlay.object().find<BlurWidget>();

    overlay.show();
    play(0.6f);
    EXPECT_EQ(blur.radius(), 3);
    EXPECT_EQ(brightnessAt(100), 255);
    // The edge between white and black is at 960, so blurring gives about the middle of 0 and 255
    // there. At 100 there is white all around, and nothing changes.
    EXPECT_NEAR(brightnessAt(960), 128, 20);
    // The pop-up reaches from 1256 to 1264. If it were blurred too, some of its white would show
    // here.
    EXPECT_EQ(brightnessAt(1240), 0); // beside the pop-up
    EXPECT_EQ(brightnessAt(1260), 255);

    // Shown again while it goes: the last word counts.
    overlay.hide();
    play(0.1f);
    EXPECT_LT(blur.radius(), 3);
    // The hiding still under way has to be stopped, or it would go on to bring the radius down to
    // 0.
    overlay.show();
    play(0.6f);
    EXPECT_EQ(blur.radius(), 3);
    overlay.hide();
    play(0.4f);
    EXPECT_EQ(blur.radius(), 0);
    // The first sampled pixel to the right of the edge, which is fully black only without blur.
    EXPECT_EQ(brightnessAt(964), 0);
}

} // namespace
} // namespace bootstrap
