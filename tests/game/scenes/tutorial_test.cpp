/*
 * Lays a tutorial over a screen with two buttons and checks what can still be pressed, what the
 * tutorial reports and where its parts stand. Listeners on the buttons and on the tutorial's
 * signals write names into one shared list, which a test takes and thereby empties after its
 * clicks. Most of the tests look at a tutorial only after some time has been played, because it
 * appears and leaves gradually.
 */
#include "engine/drawing/screen.h"
#include "engine/scenes/template.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/ui_test.h"
#include "game/components.h"
#include "game/scenes/scene_layer.h"
#include "game/scenes/tutorial/circle_overlay.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/tutorial/tutorial_girl.h"
#include "game/scenes/tutorial/tutorial_overlay.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

class Screen final : public ISceneLayer {};

// A screen with two buttons, and the shipped tutorial that points at one of them.
class TutorialTest : public UiTest {
public:
    // Components are registered before the first template is created, since the templates are
    // built from them.
    TutorialTest() {
        registerAllComponents();
        screen = &root.add<Screen>();
        play = &addButton("Play", {500, -300});
        tasks = &addButton("Tasks", {-500, 200});
    }
    CandyButton& addButton(std::string name, Vec2 place) {
        CandyButton& button = Template::named("CandyButton").create<CandyButton>(&root);
        button.object().setLocalPosition(place);
        // The name is captured by copy because the listener outlives this call.
        button.signalOnClick.AddListener([this, name] { clicked.push_back(name); });
        return button;
    }
    // Opens the bright window around the Play button, so Tasks lies in the dark. The time played
    // at the end lets the tutorial begin to accept presses, which it does not do at once.
    Tutorial& point(const TutorialConfig& config = {}, float secondsAgo = 1) {
        Vec2 centre = getCenterPosition(*screen, play->object());
        Tutorial& tutorial =
            createCircleOverlayStatic(*screen, Template::named("TutorialCircle"), "Press here!",
                                      CircleConfig::createOval(centre, {280, 120}), config);
        tutorial.signalContinueTutorialClick.AddListener([this] { clicked.push_back("continue"); });
        tutorial.signalSkipTutorialClick.AddListener([this] { clicked.push_back("skip"); });
        // The class name is needed because the field called play hides the inherited method.
        EngineTest::play(secondsAgo);
        return tutorial;
    }
    std::vector<std::string> take() { return std::exchange(clicked, {}); }

    Screen* screen;
    CandyButton* play;
    CandyButton* tasks;
    std::vector<std::string> clicked;
};

TEST_F(TutorialTest, OnlyWhatLiesInTheBrightWindowCanBePressed) {
    // Held as a Ref, which turns false when the tutorial is destroyed; a plain reference could not
    // be asked that after hiding.
    Ref<Tutorial> tutorial = &point({.textBlockDesign = TutorialTextBlockDesign::NoContinueButton});
    click(tasks->object());
    EXPECT_THAT(take(), ElementsAre());
    click(play->object());
    EXPECT_THAT(take(), ElementsAre("Play"));
    click(tutorial->content->skipButton()->object());
    EXPECT_THAT(take(), ElementsAre("skip"));
    EXPECT_EQ(tutorial->content->girl().label->text(), "Press here!");

    // Hiding takes a moment. Once it is over, Tasks can be pressed again, so nothing is left lying
    // over the screen.
    tutorial->hide();
    EngineTest::play(0.3f);
    EXPECT_FALSE(tutorial);
    click(tasks->object());
    EXPECT_THAT(take(), ElementsAre("Tasks"));
}

TEST_F(TutorialTest, IsShownAsItsOwnerWants) {
    struct Case {
        const char* name;
        TutorialConfig config;
        bool hasSkip;
        // The second click goes to Tasks, outside the window. It either does nothing or counts as
        // another "continue", but "Tasks" itself must never appear.
        std::vector<std::string> clicks; // on the continue button, and anywhere else
    };
    const Case cases[] = {
        {"as it is", {}, true, {"continue"}},
        {"a click anywhere", {.skipOnBlackOverlayClick = true}, true, {"continue", "continue"}},
        {"without skipping", {.showSkip = false}, false, {"continue"}},
        {"she stands at the right",
         {.textBlockDesign = TutorialTextBlockDesign::WithContinueButtonRight},
         true,
         {"continue"}},
    };
    for (const Case& one : cases) {
        Tutorial& tutorial = point(one.config);
        EXPECT_EQ(tutorial.content->skipButton()->object().isActive(), one.hasSkip) << one.name;
        // Continuing only sends a signal and leaves the tutorial standing, so the next click still
        // meets it.
        click(tutorial.content->girl().continueButton->object());
        click(tasks->object());
        EXPECT_EQ(take(), one.clicks) << one.name;
        // The owner has to take it down, or it would cover the one of the next case.
        tutorial.hide();
        EngineTest::play(0.3f);
    }
}

TEST_F(TutorialTest, WhoeverIsStillPressingDoesNotSendHerAway) {
    // A click 0.3 seconds after the start is swallowed, as it may have been meant for what was
    // there before; the same click at 0.8 seconds counts.
    point({.skipOnBlackOverlayClick = true}, 0.3f);
    click(tasks->object());
    EXPECT_THAT(take(), ElementsAre());
    EngineTest::play(0.5f);
    click(tasks->object());
    EXPECT_THAT(take(), ElementsAre("continue"));
}

TEST_F(TutorialTest, ItsArrowStandsWhereItsOwnerPutsIt) {
    Tutorial& tutorial = point({.hintPosition = TutorialHintPosition::Top,
                                .tutorialArrow = TutorialArrowConfig{90, 120, {500, -200}},
                                .additionalDepth = 50});
    const Widget& arrow = *tutorial.content->tutorialArrow;
    EXPECT_TRUE(arrow.object().isActive());
    EXPECT_EQ(arrow.object().localPosition(), Vec3(500, -200, 0));
    EXPECT_EQ(arrow.height(), 120);
    EXPECT_EQ(tutorial.content->girlPrefab.parent->object().localPosition().y, 322);
    // The additional depth is added to the tutorial's own distance from its screen: 50 + 5 for the
    // overlay and 50 + 6 for the content, which thus stays above it.
    EXPECT_EQ(tutorial.overlay->object().find<Panel>()->depth(), screen->myDepth() + 55);
    EXPECT_EQ(tutorial.content->object().find<Panel>()->depth(), screen->myDepth() + 56);
    tutorial.hide();
    // No time is played after hiding: the arrow must vanish at once, not together with the rest.
    EXPECT_FALSE(arrow.object().isActive());
}

TEST_F(TutorialTest, LooksTheSameInATurnedWindowAsInOneThatWasUpright) {
    // Returns the place of every widget in the upright window, having started in the given one.
    // Starting from 1280 by 720 the window really turns; starting from 720 by 1280 it keeps its
    // size throughout. Both runs must give the same list.
    auto parts = [this](const char* layout, Vec2 first) {
        engine::screen().resize(first);
        Tutorial& tutorial =
            Tutorial::create(*screen, Template::named(layout)); // she stands where it has her
        tutorial.setTutorialText("Swap them!");
        for (Vec2 size : {first, Vec2{720, 1280}}) {
            engine::screen().resize(size);
            EngineTest::play(1);
        }
        std::vector<std::string> places;
        for (const auto* part : tutorial.content->object().findAllInChildren<Widget>()) {
            Box place = boxIn(nullptr, part->object(), part->box());
            // Rounded to whole units, so that tiny differences in calculation do not count as a
            // different place.
            places.push_back(fmt::format("{}: {:.0f} {:.0f} {:.0f} {:.0f}", part->object().name(),
                                         place.left, place.bottom, place.right, place.top));
        }
        // Removed before the next run, which would otherwise have two tutorials on the same
        // screen.
        tutorial.object().destroy();
        return places;
    };
    for (const char* layout :
         {"TutorialBooster", "TutorialCircle", "TutorialTable", "TutorialFarm"}) {
        EXPECT_EQ(parts(layout, {1280, 720}), parts(layout, {720, 1280})) << layout;
    }
}

TEST_F(TutorialTest, InAnUprightWindowSheDoesNotStandBeforeTheWayOut) {
    engine::screen().resize({720, 1280});
    for (const char* layout : {"TutorialCircle", "TutorialTable", "TutorialFarm"}) {
        TutorialConfig config{.hintPosition = TutorialHintPosition::Top,
                              .textBlockDesign = TutorialTextBlockDesign::NoContinueButton};
        Tutorial& tutorial = Tutorial::createWithConfig(*screen, Template::named(layout), config);
        EngineTest::play(1);
        const auto& word = *tutorial.content->skipButton()->object().findInChildren<Label>();
        // Takes the size of the printed word, not of its label, which may be larger than what can
        // be read.
        Box read = boxIn(nullptr, word.object(), Box::around({}, word.printedSize()));
        for (const auto* part :
             tutorial.content->girl().object().findAllInChildren<SpriteWidget>()) {
            Box over = read.within(boxIn(nullptr, part->object(), part->box()));
            // Compares the common area with each of her sprites. One that merely touches the word
            // shares a width or height of zero, and that is allowed.
            EXPECT_EQ(over.width() * over.height(), 0) << layout << ": " << part->object().name();
        }
        tutorial.object().destroy();
    }
}

} // namespace
