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

} // namespace
