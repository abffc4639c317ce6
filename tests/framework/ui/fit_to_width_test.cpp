#include "framework/ui/fit_to_width.h"

#include "engine/drawing/screen.h"
#include "engine/ui/panel.h"
#include "support/engine_test.h"

namespace framework {
namespace {

// Shows something when all has been updated, as an answer or a routine may.
class Latecomer final : public Component {
public:
    Ref<Object> shown;

private:
    void onLateUpdate() override { shown->setActive(true); }
};

class FitToWidthTest : public EngineTest {};

TEST_F(FitToWidthTest, NothingIsDrawnInItsFullSizeFirst) {
    screen().resize({960, 1080});
    Object& root = Object::create("root");
    root.add<UiRoot>();
    Object& part = Object::create("part", &root);
    part.setActive(false);
    part.add<FitToWidth>();
    root.add<Latecomer>().shown = &part;
    step();
    ASSERT_TRUE(part.isActive());
    EXPECT_EQ(part.localScale().x, 0.5f);
}

} // namespace
} // namespace framework
