/*
 * Rasterises small lists and compares the pixels with exact values: neighbours that share an edge,
 * colours that are tinted and mixed, and a texture that is stretched. What nothing covers is
 * opaque black, and the expected values of the first test rely on that.
 */
#include "engine/drawing/rasterise.h"

#include "engine/values/random.h"
#include "support/drawn_rectangle.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <numeric>

using namespace engine;

namespace {

using Bytes = DrawVertex::Bytes;

class RasteriseTest : public testing::Test {
public:
    static Image plain(int width, int height, Bytes colour) {
        Image image(width, height);
        for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
            image.pixels[i] = colour.r;
            image.pixels[i + 1] = colour.g;
            image.pixels[i + 2] = colour.b;
            image.pixels[i + 3] = colour.a;
        }
        return image;
    }
    static Bytes at(const Image& image, int x, int y) {
        const std::uint8_t* pixel = image.at(x, y);
        return {pixel[0], pixel[1], pixel[2], pixel[3]};
    }
};

// A gap would stay black, and what is painted twice would be brighter.
TEST_F(RasteriseTest, NeighboursShareEachPixelOfTheirEdge) {
    Texture page(8, 8);
    page.put(plain(8, 8, {255, 255, 255, 128}), 0, 0);
    SeededRandom chance(3);
    for (int round = 0; round < 100; ++round) {
        DrawList list;
        constexpr int corners = 12;
        // A fan: the centre, twelve corners around it and a triangle for each pair of neighbours
        // on the rim.
        DrawList::Batch to = list.begin(page, corners + 1, corners * 3);
        to.vertices[0] = {{chance.range(30.0f, 70.0f), chance.range(30.0f, 70.0f)},
                          {255, 255, 255, 255},
                          {0.5f, 0.5f}};
        for (int i = 0; i < corners;
             ++i) { // around the whole picture, some edges on middles of pixels
            // In odd rounds the half puts corners on middles of pixels, where it is hardest to say
            // which of two triangles a pixel belongs to. The rim runs around the picture 25
            // outside of it, so the fan covers all 100 by 100 pixels wherever its centre is.
            const float way = static_cast<float>(i % 3) * 50 + 0.5f * static_cast<float>(round % 2);
            const Vec2 rim[] = {
                {way - 25, -25}, {125, way - 25}, {125 - way, 125}, {-25, 125 - way}};
            to.vertices[i + 1] = {rim[i / 3], {255, 255, 255, 255}, {0.5f, 0.5f}};
            // For the last one, i = 11, the third index is 1 again and closes the ring.
            std::ranges::copy(std::array{0, i + 1, (i + 1) % corners + 1}, to.indices + 3 * i);
        }
        list.finish(nullptr);
        const Image image = rasterise(list, {100, 100});
        for (int i = 0; i < 100 * 100; ++i) {
            // White at 128 of 255 over black gives 128; painted twice it would be about 192.
            ASSERT_EQ(at(image, i % 100, i / 100), (Bytes{128, 128, 128, 255}))
                << round << ": " << i % 100 << ", " << i / 100;
        }
    }
}

TEST_F(RasteriseTest, MixesColours) {
    struct Case {
        const char* what;
        Bytes texture;
        Bytes tint;
        Bytes result; // over a blue of 200
    };
    // The third halves red: 100 * 128 / 255 is about 50. The last has an alpha of 51 / 255 = 0.2,
    // so red is 20, green 10 and blue 200 * 0.8 = 160.
    const Case cases[] = {
        {"covers", {100, 50, 0, 255}, {255, 255, 255, 255}, {100, 50, 0, 255}},
        {"can't be seen", {100, 50, 0, 0}, {255, 255, 255, 255}, {0, 0, 200, 255}},
        {"is tinted", {100, 50, 0, 255}, {128, 255, 0, 255}, {50, 50, 0, 255}},
        {"lets half through", {100, 50, 0, 255}, {255, 255, 255, 51}, {20, 10, 160, 255}},
    };
    for (const Case& c : cases) {
        Texture ground(4, 4);
        ground.put(plain(4, 4, {0, 0, 200, 255}), 0, 0);
        Texture page(4, 4);
        page.put(plain(4, 4, c.texture), 0, 0);
        DrawList list;
        addRectangle(list, ground, {}, {0, 0, 10, 10});
        addRectangle(list, page, {}, {0, 0, 10, 10}, {0, 0, 1, 1}, c.tint);
        EXPECT_EQ(at(rasterise(list, {10, 10}), 5, 5), c.result) << c.what;
    }
}

// Each pixel of the texture on one of the screen, then on many, where they run into each other.
TEST_F(RasteriseTest, SmoothesWhatItStretches) {
    Image stripe = plain(2, 1, {0, 0, 0, 255});
    stripe.at(1, 0)[0] = 200;
    Texture page(2, 1);
    page.put(stripe, 0, 0);
    auto reds = [&](float width) {
        DrawList list;
        addRectangle(list, page, {}, {0, 0, width, 1});
        const Image image = rasterise(list, {width, 1});
        std::vector<int> found;
        for (int x = 0; x < image.width; ++x) {
            found.push_back(*image.at(x, 0));
        }
        return found;
    };
    EXPECT_EQ(reds(2), (std::vector{0, 200}));
    // Four pixels of the screen share one of the texture. The middle of pixel 2 lies at 2.5 / 4 -
    // 0.5 = 0.125 of the way between the two middles, which gives 25; pixels 0 and 1 lie before
    // the first middle and keep its 0.
    EXPECT_EQ(reds(8), (std::vector{0, 0, 25, 75, 125, 175, 200, 200}));
}

} // namespace
