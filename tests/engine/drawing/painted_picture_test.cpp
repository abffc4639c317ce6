/*
 * Compares a picture that is mended from frame to frame with one rasterised from nothing, and adds
 * up the areas that paint() reports. The PaintedPicture lives through a whole test, since what it
 * paints depends on the frame before, while the list is built anew for each frame.
 */
#include "engine/drawing/painted_picture.h"

#include "engine/drawing/rasterise.h"
#include "engine/values/random.h"
#include "support/drawn_rectangle.h"

#include <gtest/gtest.h>

#include <cstdlib>

using namespace engine;

namespace {

// Things move over a ground that moves, zooms and rests, and some pixels change under them.
TEST(PaintedPictureTest, WhatIsOnlyMendedLooksAsIfAllWasPaintedAnew) {
    const Vec2 size{300, 200};
    SeededRandom chance(1);
    Texture page(256, 256);
    auto speckle = [&] {
        Image image(256, 64);
        // Alpha stays below 64 too, so several layers shine through and a wrong one underneath
        // shows.
        std::ranges::generate(image.pixels,
                              [&] { return static_cast<std::uint8_t>(chance.below(64)); });
        // One of four bands of 64 rows. The ground is taken from the upper two and the things from
        // the third, so a change may also hit what nobody draws.
        page.put(image, 0, 64 * chance.below(4));
    };
    for (int i = 0; i < 4; ++i) {
        speckle();
    }
    PaintedPicture picture;
    Affine2 view;
    Vec2 things[5];
    for (int frame = 0; frame < 200; ++frame) {
        bool zooms = frame % 50 > 40;
        if (zooms) {
            // Frames 41 to 49 of each 50 zoom: in the first half to about 1.43 times the size,
            // later down to about 0.83.
            view.x.x = view.y.y = view.x.x * (frame < 100 ? 1.02f : 0.97f);
        } else if (chance.below(3) == 0) {
            auto step = [&] { return static_cast<float>(chance.below(99) - 49); };
            view.origin = view.origin + Vec2{step(), step()};
        }
        if (chance.below(20) == 0) {
            speckle();
        }
        things[chance.below(5)] = {chance.range(-50.0f, 300.0f), chance.range(-50.0f, 200.0f)};
        DrawList list;
        list.beginStill(1, view);
        // Squares of 130 stand 100 apart, so they overlap and their order matters too.
        for (Vec2 at{-300, -300}; at.y < 500;
             at = at.x < 500 ? at + Vec2{100, 0} : Vec2{-300, at.y + 100}) {
            addRectangle(list, page, view, {at.x, at.y, at.x + 130, at.y + 130},
                         {0, at.x < 0 ? 0 : 0.25f, 1, at.x < 0 ? 0.25f : 0.5f});
        }
        list.endStill();
        for (Vec2 thing : things) {
            bool stands = &thing - things > 1; // others are buttons
            addRectangle(list, page, stands ? view : Affine2(),
                         {thing.x, thing.y, thing.x + 40, thing.y + 40}, {0, 0.5f, 1, 0.75f});
        }
        picture.paint(list, size);
        // Frame 50 is compared again, so the picture must be sharp as soon as the zoom rests.
        if (zooms) {
            continue; // then it is blurred, for as long as that lasts
        }
        Image anew = rasterise(list, size);
        int most = 0;
        for (std::size_t i = 0; i < anew.pixels.size(); ++i) {
            most = std::max(most, std::abs(anew.pixels[i] - picture.image().pixels[i]));
        }
        ASSERT_LE(most, 2) << "frame " << frame;
    }
}

TEST(PaintedPictureTest, SaysWhereItChanged) {
    const Vec2 size{640, 320};
    Texture page(64, 64);
    PaintedPicture picture;
    auto changedPixels = [&](Vec2 view, float x) {
        DrawList list;
        const Affine2 place({1, 0}, {0, 1}, view);
        list.beginStill(1, place);
        addRectangle(list, page, place, {-1000, -1000, 2000, 2000});
        list.endStill();
        addRectangle(list, page, place, {x, 10, x + 40, 50});
        int count = 0;
        // Areas that overlapped would be counted twice and spoil the sums.
        for (const PixelArea& area : picture.paint(list, size)) {
            count += (area.right - area.left) * (area.bottom - area.top);
        }
        return count;
    };
    EXPECT_EQ(changedPixels({}, 10), 640 * 320);
    EXPECT_EQ(changedPixels({}, 10), 0);
    // In tiles of 64 pixels, 10 to 50 lies in the first and 330 to 370 in the sixth, which goes
    // from 320 to 384.
    EXPECT_EQ(changedPixels({}, 330), 2 * 64 * 64) << "where it was and where it is";
    EXPECT_EQ(changedPixels({3, 0}, 330), 640 * 320) << "all of it went to the right";
}

} // namespace
