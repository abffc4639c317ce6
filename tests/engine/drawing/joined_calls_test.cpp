/*
 * Paints random triangles from three textures into a list, joins its calls and compares the order
 * of the triangles before and after. A triangle is known by the index of its first corner, and its
 * vertices are looked up by that index in the original list, so joining may reorder indices but
 * must not renumber them.
 */
#include "engine/drawing/joined_calls.h"

#include "engine/drawing/texture.h"
#include "engine/values/random.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <map>

using namespace engine;

namespace {

constexpr Vec2 screenSize{1000, 600};

void add(DrawList& list, const Texture& texture, Vec2 from, Vec2 size) {
    DrawList::Batch to = list.begin(texture, 3, 3);
    std::ranges::copy(std::array{DrawVertex{from}, DrawVertex{from + Vec2{size.x, 0}},
                                 DrawVertex{from + Vec2{0, size.y}}},
                      to.vertices);
    std::ranges::copy(std::array{0, 1, 2}, to.indices);
    list.finish(nullptr);
}

// The first corner of each triangle says which one it is.
std::vector<int> order(const std::vector<int>& indices) {
    std::vector<int> found;
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        found.push_back(indices[i]);
    }
    return found;
}

TEST(JoinedCalls, WhatLiesOverSomethingStaysThereAndAllTheRestComesTogether) {
    seedGlobalRandom(1);
    Texture pages[]{{64, 64}, {64, 64}, {64, 64}};
    for (int picture = 0; picture < 50; ++picture) {
        DrawList list;
        // With legs of 2000 and 1200 the long side runs through the far corner of the screen (1000
        // / 2000 + 600 / 1200 = 1), so what is seen lies over the ground, which must stay first.
        add(list, pages[0], {0, 0}, screenSize * 2); // the ground
        for (int i = 0; i < 200; ++i) {
            add(list, pages[globalRandom().below(3)],
                {globalRandom().range(-50.0f, 1000.0f), globalRandom().range(-50.0f, 600.0f)},
                {globalRandom().range(5.0f, 60.0f), globalRandom().range(5.0f, 60.0f)});
        }
        JoinedCalls joined;
        joined.join(list, screenSize);
        // Without this, a join that changed nothing would pass the check of the order below.
        EXPECT_LT(joined.calls().size(), list.calls().size() / 4);

        std::vector<int> after = order(joined.indices());
        ASSERT_EQ(after.size(), 201);
        std::map<int, std::size_t> place;
        for (std::size_t i = 0; i < after.size(); ++i) {
            place[after[i]] = i;
        }
        // Each has its right angle at its first corner, so this is the first place that two can share.
        auto touchOnScreen = [&](int a, int b) {
            const DrawVertex* one = &list.vertices()[static_cast<std::size_t>(a)];
            const DrawVertex* other = &list.vertices()[static_cast<std::size_t>(b)];
            // Clamped to 0 because an overlap left of or above the screen isn't seen and may be
            // reordered.
            Vec2 shared{std::max({one->position.x, other->position.x, 0.0f}),
                        std::max({one->position.y, other->position.y, 0.0f})};
            return std::ranges::all_of(std::array{one, other}, [&](const DrawVertex* corner) {
                // Inside a triangle the parts of both legs add up to less than 1: with legs of 20
                // and 40, a point 5 right and 10 down gives 0.25 + 0.25. Neither part is negative,
                // as the shared place is never left of or above a first corner.
                Vec2 from = shared - corner[0].position;
                return from.x / (corner[1].position.x - corner[0].position.x) +
                           from.y / (corner[2].position.y - corner[0].position.y) <
                       1;
            });
        };
        std::vector<int> before = order(list.indices());
        for (std::size_t a = 0; a < before.size(); ++a) {
            for (std::size_t b = a + 1; b < before.size(); ++b) {
                ASSERT_TRUE(!touchOnScreen(before[a], before[b]) ||
                            place[before[a]] < place[before[b]]);
            }
        }
    }
}

} // namespace
