/*
 * Leads a tester through the panel over a running game and checks that the game hears only the
 * presses that miss the panel. Tool draws one of each control and keeps its values, Game counts
 * the clicks that get through, and the fixture lays that game over the whole screen. Words on the
 * panel are found with placeOf, which knows what is drawn, so steps are put between a change and
 * the look at its result.
 */
#include "framework/devtools/game_test_panel.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"
#include "engine/ui/picture.h"
#include "engine/ui/touch.h"
#include "engine/values/log.h"
#include "framework/device/device_input.h"
#include "framework/devtools/panel_test.h"

namespace framework {
namespace {

struct Tool final : UGameTestWidget {
    std::string name = "Tool";
    int level = 7;
    // No index of the list, so no fruit is picked at first.
    int fruit = -1;
    OptionalText test = "old-one";
    bool fails = false;
    int games = 0;

    std::string getName() const override { return name; }
    void drawWidget(DeveloperGui& gui) override {
        // Thrown in the middle of drawing, to show that a broken tool does not take the panel with
        // it.
        if (fails) {
            throw std::runtime_error("the tool is broken");
        }
        level = gui.intField("Level", level);
        // A slash makes a submenu, and the result is the index in the whole list: apple/green is
        // 2.
        fruit = gui.dropdown("Fruit", fruit, {"plum", "apple/red", "apple/green"});
        gui.dropdownFormatted("Test of", test, {"old-one", "sale-red-new", "sale-new-new"},
                              [this](const std::string& picked) { test = picked; });
        // More lines than the window holds, so the button below is reached only by scrolling.
        for (int i = 0; i < 60; ++i) {
            gui.label("Line " + std::to_string(i));
        }
        if (gui.button("Tell")) {
            gui.displayDialog("News", "It is done", "Fine");
            parent->closeGameTest();
        }
    }
    // Up at the start and down at the stop: 1 means that the tool was started once and still runs,
    // 0 that it was stopped.
    void onGameStart() override { ++games; }
    void onGameStop() override { --games; }
};

// A game whose only button is the whole screen.
struct Game final : Component, TouchReceiver {
    static void describe(ComponentClass&) {}
    int heard = 0;
    void onClick() override { ++heard; }
};

class GameTestPanelTest : public PanelTest {
public:
    GameTestPanelTest() {
        registerComponents<UGameTestDevice, Game>();
        broken->name = "Broken";
        broken->fails = true;
        panel = &Object::create("test panel").add<UGameTestDevice>();
        // In a build for players the component does not stay, and the reference is empty although
        // add was called.
        if (panel) {
            panel->widgets = {tool, broken};
        }
        // Covers every pixel, so a press that the panel lets through is counted wherever it lands.
        Object& screen = add(root, {}, 1920, 1080).object();
        screen.add<BoxCollider>();
        game = &screen.add<Game>();
        step();
        step();
    }
    std::shared_ptr<Tool> tool = std::make_shared<Tool>();
    std::shared_ptr<Tool> broken = std::make_shared<Tool>();
    Ref<UGameTestDevice> panel;
    Ref<Game> game;
};

TEST_F(GameTestPanelTest, ATesterFindsHisWayAndTheGameHearsNothing) {
    if (!UBuild::isDebugBuild()) {
        EXPECT_FALSE(panel) << "players never see it";
        return;
    }
    clickAt({100, 100});
    ASSERT_EQ(game->heard, 1) << "it takes only what hits it";
    clickOn("Test");
    clickOn("Active Widget");
    clickOn("Tool");

    clickOn("Level");
    // Puts the cursor behind the 7, so that typing 3 makes 73 and not 37.
    input().edit(EditKey::End);
    step();
    input().type("3");
    step();
    step();
    EXPECT_EQ(tool->level, 73);
    input().type("x");
    step();
    step();
    EXPECT_EQ(tool->level, 73) << "73x is no number";

    clickOn("Fruit");
    EXPECT_FALSE(developerGui().placeOf("green"));
    clickOn("apple");
    clickOn("green");
    EXPECT_EQ(tool->fruit, 2);
    // The dropdown remembers what was picked and returns that, so the tool's own change is
    // overwritten at the next drawing.
    tool->fruit = 0;
    step();
    EXPECT_EQ(tool->fruit, 2) << "the last pick stays";

    clickOn("Test of");
    clickOn("sale");
    // The names are split at the dashes, a menu for each word. After "sale" there is a choice of
    // "red" and "new", and both lead to a last "new".
    clickOn("new"); // the middle word
    clickOn("new");
    EXPECT_EQ(tool->test, "sale-new-new");
    clickOn("Test of");
    // This entry closes the menu without a new pick.
    clickOn("===");
    EXPECT_EQ(tool->test, "sale-new-new");

    dragUp(); // there is more below
    dragUp();
    clickOn("Tell");
    EXPECT_TRUE(developerGui().placeOf("It is done"));
    // Misses the dialog's button: the dialog has to stay open, and the game must not hear the
    // press either.
    clickAt({100, 100});
    clickOn("Fine");
    EXPECT_FALSE(developerGui().placeOf("It is done"));
    EXPECT_EQ(game->heard, 1);
    // Telling the news has closed the window, so it is opened again.
    clickOn("Test");

    LogCapture log;
    clickOn("Active Widget");
    clickOn("Broken");
    EXPECT_TRUE(log.has("the tool is broken"));
    clickOn("Active Widget");
    clickOn("Tool");
    EXPECT_TRUE(developerGui().placeOf("Level"));

    DrawList picture;
    drawPicture(picture);
    EXPECT_GT(picture.calls().size(), 0u);
    clickAt({100, 100});
    EXPECT_EQ(game->heard, 1) << "the window is open";

    clickOn("Hide me");
    step();
    EXPECT_FALSE(developerGui().placeOf("Test"));
    clickAt({1900, 1070});
    EXPECT_EQ(game->heard, 2);
    // Leaving the game and coming back shows the hidden panel again.
    focusApplication(false);
    focusApplication(true);
    step();
    // A touch takes another way in than the mouse, and the panel has to keep it from the game as
    // well.
    click(*developerGui().placeOf("Test")); // with a finger
    step();
    ASSERT_TRUE(developerGui().placeOf("Hide me"));
    EXPECT_EQ(game->heard, 2);
    EXPECT_EQ(tool->games, 1);
    // Destroyed while its window is open: the panel has to stop its tools and give the presses
    // back to the game.
    panel->object().destroy();
    step();
    step();
    clickAt({100, 100});
    EXPECT_EQ(game->heard, 3) << "it went with its window open";
    EXPECT_EQ(tool->games, 0);
}

TEST_F(GameTestPanelTest, ItIsAsLargeAsTheWindowBecomes) {
    if (!UBuild::isDebugBuild()) {
        return;
    }
    clickOn("Test");
    // How far below the upper edge a text is. Pixels count from the lower edge, hence the
    // subtraction.
    auto depth = [](const char* text) { return screen().size.y - developerGui().placeOf(text)->y; };
    float before = depth("Active Widget");
    screen().resize({960, 540});
    step();
    step();
    // Half the height of the window halves the distance, give or take 10 pixels.
    EXPECT_NEAR(depth("Active Widget"), before / 2, 10);
}

} // namespace
} // namespace framework
