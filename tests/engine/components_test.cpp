#include "engine/components.h"

#include "engine/drawing/draw_list.h"
#include "engine/scenes/template.h"
#include "engine/ui/picture.h"
#include "engine/ui/ui_test.h"
#include "engine/values/log.h"
#include "support/lone_components.h"

using namespace engine;

namespace {

class EngineComponentsTest : public UiTest {};

// Layouts may put any of them anywhere: one without its usual surroundings may complain, but must do
// no harm. What it can't do without, it must name in its `describe`.
TEST_F(EngineComponentsTest, EachStandsAlone) {
    registerEngineComponents();
    for (const auto& [name, layout] : writeLoneComponents()) {
        SCOPED_TRACE(layout);
        LogCapture log;
        Ref<Object> object = &Template::named(name).create(&root);
        Ref<Object> copy = &object->clone(&root);
        DrawList picture;
        for (Vec2 size : {Vec2{1920, 1080}, Vec2{1080, 1920}}) {
            screen().resize(size);
            pauseApplication(true);
            pauseApplication(false);
            step();
            drawPicture(picture);
        }
        click(pixelOf(root));
        press(pixelOf(root));
        drag(pixelOf(root) + Vec2{100, 100});
        for (const Ref<Object>& left : {object, copy}) {
            if (left) {
                left->destroy();
            }
        }
        step();
        for (const LogCapture::Line& line : log.lines()) {
            EXPECT_EQ(line.level, LogLevel::Info) << line.text;
        }
    }
}

} // namespace
