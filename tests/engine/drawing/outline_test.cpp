/*
 * Checks that the outline of an image encloses its visible pixels and still leaves out empty
 * corners. Places are fractions of the image with y going up, while rows of pixels count down, so
 * the first test turns rows over before it asks covers().
 */
#include "engine/drawing/outline.h"

#include "engine/drawing/image.h"
#include "engine/values/random.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

// Right just for convex shapes, as a place must lie on the inner side of each edge. A shape
// without corners would cover everything.
bool covers(const Outline& shape, Vec2 place) {
    for (std::size_t i = 0; i < shape.count; ++i) {
        Vec2 from = shape.corners[i];
        Vec2 along = shape.corners[(i + 1) % shape.count] - from;
        Vec2 to = place - from;
        // Going up from {0, 0} to {0, 1}, the place {-0.1, 0.5} gives 0.1 and is outside. The
        // tolerance lets places on an edge count as covered in spite of rounding.
        if (along.x * to.y - along.y * to.x > 0.0001f) { // the corners run clockwise
            return false;
        }
    }
    return true;
}

TEST(OutlineTest, NothingThatIsSeenIsCutOff) {
    SeededRandom chance(1);
    for (int round = 0; round < 300; ++round) {
        Image image(5 + chance.below(60), 5 + chance.below(60));
        std::vector<Vec2> seen;
        // Counts down to 0 inclusive, so there is at least one visible pixel.
        for (int i = chance.below(6); i >= 0; --i) {
            int x = chance.below(image.width);
            int y = chance.below(image.height);
            image.at(x, y)[3] = 1;
            for (int corner = 0; corner < 4; ++corner) { // smoothing spreads it so far
                // Half a pixel more on each side: pixel 4 reaches from 3.5 to 5.5.
                float right = static_cast<float>(x) + (corner % 2 ? 1.5f : -0.5f);
                float down = static_cast<float>(y) + (corner / 2 ? 1.5f : -0.5f);
                seen.push_back(
                    {std::clamp(right / static_cast<float>(image.width), 0.0f, 1.0f),
                     1 - std::clamp(down / static_cast<float>(image.height), 0.0f, 1.0f)});
            }
        }
        Outline shape = outlineOf(image);
        for (Vec2 place : seen) {
            ASSERT_TRUE(covers(shape, place)) << round << ": " << place.x << ", " << place.y;
        }
    }
}

TEST(OutlineTest, EmptyCornersAreCutOff) {
    Image diamond(200, 100);
    Image full(200, 100);
    for (int y = 0; y < 100; ++y) {
        for (int x = 0; x < 200; ++x) {
            diamond.at(x, y)[3] = std::abs(x - 100) + 2 * std::abs(y - 50) < 100 ? 255 : 0;
            full.at(x, y)[3] = 255;
        }
    }
    Outline shape = outlineOf(diamond);
    EXPECT_TRUE(covers(shape, {0.5f, 0.5f}));
    for (Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
        // For {0, 0} this is pixel (10, 95), where the sum is 90 + 90, far beyond 100.
        EXPECT_FALSE(covers(shape, corner * 0.9f + Vec2{0.05f, 0.05f}));
    }
    EXPECT_EQ(outlineOf(full).count, 4u) << "more corners would be in vain";
}

} // namespace
