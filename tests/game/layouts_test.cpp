#include "engine/scenes/layout.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "game/components.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace {

class LayoutsTest : public EngineTest {};

TEST_F(LayoutsTest, EveryShippedLayoutIsSound) {
    game::registerAllComponents();
    engine::platform().resources = std::make_shared<engine::Resources>("resources");
    EXPECT_THAT(engine::checkLayouts(), testing::IsEmpty());
}

} // namespace
