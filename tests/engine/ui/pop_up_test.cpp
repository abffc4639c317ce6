/*
 * Opens a complete pop-up from its layout file and uses it through touches at screen positions.
 * The fixture first registers the components and points the platform at the test resources, since
 * the template is built from both. open() then creates the pop-up, connects its ways out to a
 * listener that destroys it, and runs one frame before a test may touch it.
 */
#include "engine/components.h"
#include "engine/scenes/layout.h"
#include "engine/scenes/template.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/button.h"
#include "engine/ui/ui_test.h"
#include "engine/ui/ui_tree.h"

// A whole pop-up from its layout, used as a player would: by touching the screen. To look at it,
// run
//     preview FestivalPopUp --resources tests/engine/ui/resources

using namespace engine;

namespace {

class PopUpTest : public UiTest {
public:
    PopUpTest() {
        registerEngineComponents();
        // As beside a map, which has a camera of its own.
        root.setLayer(5);
        // Bit 5 stands for layer 5, so the camera's mask has to change together with the layer of
        // root.
        root.findInChildren<Camera>()->layers = 1u << 5;
        // The path is relative, so the tests have to be run from the directory that contains
        // tests.
        platform().resources = std::make_shared<Resources>("tests/engine/ui/resources");
    }
    Ref<Object> open() {
        // The Ref turns false once its object is destroyed, which is how the tests see that the
        // pop-up has closed.
        Ref<Object> popUp = &Template::named("FestivalPopUp").create(&root);
        auto close = [popUp] { popUp->destroy(); };
        popUp->findChild("overlay")->find<ClickArea>()->clicked.AddListener(close);
        for (const char* way : {"frame/close", "frame/collect"}) {
            // The names come from the layout and the results are used unchecked, so renaming a
            // child there means renaming it here.
            popUp->findChild(way)->find<Button>()->clicked.AddListener(close);
        }
        step();
        return popUp;
    }
};

TEST_F(PopUpTest, ItsLayoutIsSound) { EXPECT_EQ(checkLayouts(), std::vector<std::string>()); }

TEST_F(PopUpTest, EachWayOutClosesIt) {
    for (const char* way : {"frame/close", "frame/collect", "overlay"}) {
        Ref<Object> popUp = open();
        Vec2 corner{30, 30};
        // The frame covers the middle of the overlay, so the overlay is clicked near a corner of
        // the screen. Comparing as string_view compares the characters and not the pointers.
        click(std::string_view(way) == "overlay" ? corner : pixelOf(*popUp->findChild(way)));
        EXPECT_FALSE(popUp) << way;
    }
    Ref<Object> popUp = open();
    click(*popUp->findChild("frame/text"));
    EXPECT_TRUE(popUp) << "a click into the frame closes nothing";
}

TEST_F(PopUpTest, ItsListScrollsUnderTheFinger) {
    Ref<Object> popUp = open();
    Object& list = *popUp->findChild("frame/list");
    Object& rows = *list.findChild("rows");
    ASSERT_EQ(rows.children().size(), 9);
    Vec2 middle = pixelOf(*popUp->findChild("frame")) + Vec2{0, -165};
    EXPECT_EQ(touchedObject(middle), rows.children()[1]);
    press(middle);
    // Pulling the content up by 300 moves it on by three rows, so the finger that was on row 1 is
    // then on row 4.
    drag(middle + Vec2{0, 300});
    EXPECT_EQ(touchedObject(middle), rows.children()[4]);
    Vec2 aboveTheList = middle + Vec2{0, 160};
    EXPECT_EQ(touchedObject(aboveTheList)->name(), "frame") << "what is clipped can't be touched";
}

} // namespace
