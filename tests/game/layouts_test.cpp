#include "engine/drawing/sprite_library.h"
#include "engine/scenes/layout.h"
#include "game/components.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace {

class LayoutsTest : public EngineTest {};

TEST_F(LayoutsTest, EveryShippedLayoutIsSound) {
    game::registerAllComponents();
    EXPECT_THAT(engine::checkLayouts(), testing::IsEmpty());
}

TEST_F(LayoutsTest, EveryShippedDrawingCanBeDrawn) {
    EXPECT_THAT(engine::checkSprites(), testing::IsEmpty());
}

} // namespace
