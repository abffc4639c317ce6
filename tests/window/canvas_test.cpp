#include "window/canvas.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/values/random.h"
#include "support/engine_test.h"
#include "support/no_leaks_counted.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <array>
#include <cstdlib>

using namespace engine;

namespace {

class CanvasTest : public EngineTest {
public:
    CanvasTest() {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        SDL_Init(SDL_INIT_VIDEO);
    }
    ~CanvasTest() override { SDL_Quit(); }

    static Image plain(Colour colour) {
        Image image(64, 64);
        for (int i = 0; i < 64 * 64; ++i) {
            std::uint8_t* pixel = image.at(i % 64, i / 64);
            pixel[0] = colour.r > 0 ? 255 : 0;
            pixel[1] = colour.g > 0 ? 255 : 0;
            pixel[3] = 255;
        }
        return image;
    }
};

TEST_F(CanvasTest, TexturesTakeNoMoreMemoryThanTheyAreFilled) {
    Canvas canvas("test", 100, 100, true);
    screen().resize(canvas.size());
    auto texture = std::make_unique<Texture>(2048, 4096);
    // Whether the whole window shows what lies there.
    auto shows = [&](int top, int channel) {
        DrawList list;
        DrawList::Batch to = list.begin(*texture, Blend::Normal, 3, 3);
        Vec2 place{32.0f / 2048, (static_cast<float>(top) + 32) / 4096};
        to.vertices[0] = {{0, 0}, {255, 255, 255, 255}, place};
        to.vertices[1] = {{200, 0}, {255, 255, 255, 255}, place};
        to.vertices[2] = {{0, 200}, {255, 255, 255, 255}, place};
        std::copy_n(std::begin({0, 1, 2}), 3, to.indices);
        list.finish(nullptr);
        canvas.draw(list);
        return canvas.read().at(50, 50)[channel] == 255;
    };
    texture->put(plain({1, 0, 0}), 0, 0);
    EXPECT_TRUE(shows(0, 0));
    EXPECT_EQ(canvas.textureMemory(), 2048u * 1024 * 4);
    texture->put(plain({0, 1, 0}), 0, 1500);
    EXPECT_TRUE(shows(1500, 1));
    EXPECT_TRUE(shows(0, 0));
    EXPECT_EQ(canvas.textureMemory(), 2048u * 2048 * 4);

    // Soon full: a larger one is made in pieces, while the game goes on drawing into it.
    texture->put(plain({0, 1, 0}), 0, 1900);
    EXPECT_TRUE(shows(1900, 1));
    EXPECT_TRUE(shows(0, 0));
    for (int i = 0; i < 4; ++i) {
        texture->put(plain({0, 1, 0}), 0, 64 + 600 * i);
        EXPECT_TRUE(shows(64 + 600 * i, 1));
        EXPECT_TRUE(shows(0, 0));
    }
    EXPECT_EQ(canvas.textureMemory(), 2048u * 3072 * 4);
    for (int top : {64, 664, 1264, 1500, 1864, 1900}) {
        EXPECT_TRUE(shows(top, 1)) << top;
    }

    texture = nullptr;
    canvas.draw(DrawList());
    EXPECT_EQ(canvas.textureMemory(), 0u);

    // What is made beforehand serves one texture after another.
    canvas.reserve(2048, 4096, 1);
    for (int channel : {0, 1}) {
        texture = std::make_unique<Texture>(2048, 4096);
        texture->put(plain(channel == 0 ? Colour{1, 0, 0} : Colour{0, 1, 0}), 0, 1500);
        EXPECT_TRUE(shows(1500, channel));
        EXPECT_EQ(canvas.textureMemory(), 2048u * 4096 * 4);
    }
}

// Things move over a ground that moves, zooms and rests, and some pixels change under them.
TEST_F(CanvasTest, WhatIsOnlyMendedLooksAsIfItWasDrawnAnew) {
    SDL_Quit();
    NoLeaksCounted driver;
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ASSERT_EQ(SDL_Init(SDL_INIT_VIDEO), 0);
    Canvas canvas("", 300, 200, true);
    if (!canvas.canDrawGame()) {
        GTEST_SKIP() << "nothing draws here";
    }
    screen().resize({300, 200});

    SeededRandom chance(1);
    Texture page(256, 256);
    auto speckle = [&] {
        Image image(256, 64);
        std::ranges::generate(image.pixels,
                              [&] { return static_cast<std::uint8_t>(chance.below(64)); });
        page.put(image, 0, 64 * chance.below(4));
    };
    auto add = [&](DrawList& list, const Affine2& place, Vec2 corner, float size, float row) {
        DrawList::Batch to = list.begin(page, Blend::Normal, 4, 6);
        Vec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
        for (std::size_t i = 0; i < 4; ++i) {
            to.vertices[i] = {place.point(corner + corners[i] * size),
                              {255, 255, 255, 255},
                              {corners[i].x, row + corners[i].y / 4}};
        }
        std::ranges::copy(std::array{0, 1, 2, 0, 2, 3}, to.indices);
        list.finish(nullptr);
    };
    for (int i = 0; i < 4; ++i) {
        speckle();
    }
    Affine2 view;
    Vec2 things[5];
    for (int frame = 0; frame < 200; ++frame) {
        bool zooms = frame % 50 > 40;
        if (zooms) {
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
        for (Vec2 at{-300, -300}; at.y < 500;
             at = at.x < 500 ? at + Vec2{100, 0} : Vec2{-300, at.y + 100}) {
            add(list, view, at, 130, at.x < 0 ? 0 : 0.25f);
        }
        list.endStill();
        for (Vec2 thing : things) {
            bool stands = &thing - things > 1; // others are buttons
            add(list, stands ? view : Affine2(), thing, 40, 0.5f);
        }
        canvas.setHasCard(false);
        canvas.draw(list);
        if (zooms) {
            continue; // then it is blurred, for as long as that lasts
        }
        Image mended = canvas.read();
        canvas.setHasCard(true);
        canvas.draw(list);
        Image drawn = canvas.read();
        // A rim that runs through the middle of pixels may leave a whole row on either side.
        int others = 0;
        for (std::size_t i = 0; i < drawn.pixels.size(); ++i) {
            others += std::abs(drawn.pixels[i] - mended.pixels[i]) > 2;
        }
        ASSERT_LE(others, 250) << "frame " << frame;
    }
}

} // namespace
