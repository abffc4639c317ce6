/*
 * Checks the order in which baked map pictures are drawn and that each can still be coloured
 * afterwards. Objects are read from JSON, baked one by one, and then recognised in the drawn
 * vertices by where they lie across the screen.
 */
#include "game/farm/map/iso_backing.h"

#include "engine/drawing/draw_list.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "game/farm/world/ser_group.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <cmath>

using namespace game;
using testing::ElementsAre;

namespace {

class IsoBackingTest : public EngineTest {};

TEST_F(IsoBackingTest, WhatIsFartherLiesBelowAndEqualsLieAsTheyCame) {
    platform().resources->replace("sprites/map/leaf.svg", R"(<svg width="10" height="10"/>)");
    SerGroup ground(JSONObject(R"({"o": [
        {"sn": "leaf", "sa": {}, "size": {}, "pos": {"x": 1, "z": 2}},
        {"sn": "leaf", "sa": {}, "size": {}, "pos": {"x": 2, "z": 1.00001}},
        {"sn": "leaf", "sa": {}, "size": {}, "pos": {"x": 9, "z": 9}}]})"));
    auto& baker = Object::create("ground").add<IsoBacking>();
    std::vector<int> nodes;
    for (const auto& object : ground.childObjects) {
        nodes.push_back(baker.bake(*object));
    }
    auto drawn = [&] {
        DrawList list;
        Painter painter(list, Affine2(), Affine2());
        baker.draw(painter);
        return list.vertices();
    };
    auto acrossOf = [&](std::size_t picture) { // x - z on the map
        const std::vector<DrawVertex> all = drawn();
        // Corners 0 and 2 of a picture lie opposite each other, so their mean is its middle.
        float middle = (all[picture * 4].position.x + all[picture * 4 + 2].position.x) / 2;
        return std::lround(middle / 0.7071f);
    };
    ASSERT_EQ(drawn().size(), 12U);
    EXPECT_THAT((std::vector{acrossOf(0), acrossOf(1), acrossOf(2)}), ElementsAre(0, -1, 1));

    // The numbers from bake() follow the order of baking: nodes[2] is the object at 9, 9, although
    // its vertices are drawn first.
    baker.setColor(nodes[2], Colour::fromBytes(80, 80, 80));
    EXPECT_EQ(drawn()[0].colour.r, 80);
    EXPECT_EQ(drawn()[4].colour.r, 255);
}

} // namespace
