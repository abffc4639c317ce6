#include "game/components.h"

#include "engine/scenes/template.h"
#include "support/engine_test.h"
#include "support/lone_components.h"

using namespace engine;

namespace {

class ComponentsTest : public EngineTest {};

TEST_F(ComponentsTest, EachCanStandInALayoutAndBeCloned) {
    game::registerAllComponents();
    Object& asleep = ObjectWorld::instance().shelf();
    for (const auto& [name, layout] : writeLoneComponents()) {
        SCOPED_TRACE(layout);
        Object& copy = Template::named(name).create(&asleep).clone(&asleep);
        EXPECT_EQ(copy.components().empty(), name == "click");
    }
}

} // namespace
