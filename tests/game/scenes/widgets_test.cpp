/*
 * Checks the smaller widgets of the game's scenes, such as views with several looks, buttons,
 * check boxes, fitted panels and pulses. A test opens a shipped layout or writes one of its own,
 * sets the widget up, and then calls step, play or click to let it start, move or answer. Values
 * set before the first step are often the point of a test, as they reach a component that hasn't
 * started. What is checked is what a player would see: texts, sizes, places and which objects are
 * active.
 */
#include "engine/animation/clip_view.h"
#include "engine/objects/field_kinds.h"
#include "engine/scenes/layout.h"
#include "engine/scenes/template.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/button.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_test.h"
#include "engine/values/log.h"
#include "game/components.h"
#include "game/scenes/one_camera.h"
#include "game/scenes/widgets/animation_pulse_big_small.h"
#include "game/scenes/widgets/button_checkbox.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/center_fill_background.h"
#include "game/scenes/widgets/check_box.h"
#include "game/scenes/widgets/girl_end_level.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/scenes/widgets/widget_size_fit_grid.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

// The names are also the keys of the variants in the layout below, so a change here needs the same
// change there.
enum class Mode { Start, Lost, Quit };

// A view that shows itself in three looks.
class LevelView final : public Component {
public:
    static void describe(ComponentClass& c) { c.required("looks", &LevelView::looks); }
    StateLayoutOf<Mode> looks;
};

class WidgetsTest : public UiTest {
public:
    // A layout names its components as text, so they have to be registered before the first
    // template is created, LevelView included.
    WidgetsTest() {
        registerAllComponents();
        registerComponents<LevelView>();
    }
    template <class T> T& open(const char* layout) {
        return Template::named(layout).create<T>(&root);
    }
    // As a layout of its own, which exists for this test only.
    void write(const std::string& name, const std::string& text) {
        platform().resources->replace("layouts/" + name + ".json", text);
    }
};

// Here "play" and "retry" belong to one look each and "title" to two. No look names "ground", so
// none of them hides it, not even Quit with its empty list.
constexpr const char* looks = R"({
    "LevelView": { "looks": "." },
    "StateLayout": { "variants": {
        "Start": { "visibleNodes": ["play", "title"] },
        "Lost": { "visibleNodes": ["retry", "title"],
                  "places": [{ "transform": "title", "localPosition": [0, 80], "size": [300, 50] }] },
        "Quit": { "visibleNodes": [] }
    } },
    "children": [{ "name": "play" }, { "name": "retry" }, { "name": "title", "Widget": {} },
                 { "name": "ground" }]
})";

TEST_F(WidgetsTest, ALookShowsItsObjectsAndHidesThoseOfOthers) {
    write("View", looks);
    LevelView& view = open<LevelView>("View");
    auto shown = [&] {
        std::vector<std::string> names;
        for (const Object* child : view.object().children()) {
            if (child->isActive()) {
                names.push_back(child->name());
            }
        }
        return names;
    };
    // Two states are set before the start: neither touches the four children, and the step then
    // applies the later one, Start.
    view.looks.setState(Mode::Quit);
    view.looks.setState(Mode::Start);
    EXPECT_EQ(shown().size(), 4) << "nothing changes before it starts";
    step();
    EXPECT_THAT(shown(), ElementsAre("play", "title", "ground"));
    view.looks.setState(Mode::Lost);
    EXPECT_THAT(shown(), ElementsAre("retry", "title", "ground"));
    const Object& title = *view.object().findChild("title");
    EXPECT_EQ(title.localPosition(), Vec3(0, 80, 0));
    EXPECT_EQ(title.find<Widget>()->width(), 300);

    LogCapture log;
    // The arrow reaches the layout behind the enum, which takes a state by its name, so a name
    // that Mode doesn't have can be tried.
    view.looks->setState("Won");
    EXPECT_TRUE(log.has("Missing layout state Won"));
    EXPECT_THAT(shown(), ElementsAre("retry", "title", "ground")) << "as it was";
    view.looks.setState(Mode::Quit);
    EXPECT_THAT(shown(), ElementsAre("ground"));
}

TEST_F(WidgetsTest, LooksMustBeThoseOfTheView) {
    std::string wrong = looks;
    // Both words have four letters and only the first match is replaced. One wrong name gives two
    // complaints, since Quit now has no variant and Exit has no state.
    wrong.replace(wrong.find("Quit"), 4, "Exit");
    write("View", wrong);
    EXPECT_THAT(
        checkLayouts(),
        testing::IsSupersetOf(
            {"layouts/View.json: View: StateLayout: there is no variant \"Quit\"",
             "layouts/View.json: View: StateLayout: no state is named as the variant \"Exit\""}));
}

TEST_F(WidgetsTest, AButtonTellsItsCaptionOrPrice) {
    struct Case {
        const char* layout;
        std::vector<int> prices; // the last one is asked for before the button starts
        const char* label;
        const char* price;
    };
    // The last price wins: {5, 0} shows 0 and {0, 12500} shows 12500. A price on the right label
    // is written plainly and leaves the caption alone, while one on the main label takes the
    // caption's place, with 12 500 split by a space and 0 written as Free.
    const Case cases[] = {
        {"CandyButton", {}, "Play", ""},
        {"CandyButtonTitleWithCoins", {5, 0}, "Play", "0"},
        {"CandyButtonTitleWithCoins", {0, 12500}, "Play", "12500"},
        {"CandyButtonCoins", {7, 0}, "Free", ""},
        {"CandyButtonCrystals", {12500}, "12 500", ""},
    };
    for (const Case& one : cases) {
        CandyButton& button = open<CandyButton>(one.layout);
        button.setButtonText("Play");
        for (int price : one.prices) {
            button.setCoinsQuantity(price);
        }
        step();
        EXPECT_EQ(button.label->text(), one.label) << one.layout;
        // Not every layout has a right label, so a missing one counts as an empty text.
        EXPECT_EQ(button.rightLabel ? button.rightLabel->text() : "", one.price) << one.layout;
        EXPECT_EQ(button.buttonText(), button.isCoinsOnMainLabel() ? "" : "Play") << one.layout;
        // Switching the object off and on again must not bring back the text that the layout gave
        // the label.
        button.object().setActive(false);
        button.object().setActive(true);
        EXPECT_EQ(button.label->text(), one.label) << "the layout's own caption stays away";
    }
}

TEST_F(WidgetsTest, APriceStandsInTheMiddleWithItsIcon) {
    CandyButton& button = open<CandyButton>("CandyButtonCoins");
    for (int price : {5, 125000}) {
        button.setCoinsQuantity(price);
        step();
        // All boxes are measured in the button's own space, where 0 is its middle, so the edges
        // can be compared directly.
        Box icon =
            boxIn(&button.object(), button.rightIconPlace->object(), button.rightIconPlace->box());
        float middle =
            boxIn(&button.object(), button.label->object(), button.label->box()).centre().x;
        float textWidth = button.label->printedSize().x;
        EXPECT_LT(icon.right, middle - textWidth / 2) << "beside the number";
        // The icon's left edge and the text's right edge cancel out when the pair is centred: -60
        // and 60 add up to 0. A sum of 6 means that the pair stands 3 off the middle.
        EXPECT_NEAR(icon.left + middle + textWidth / 2, 0, 6) << "as much room left as right";
    }
}

TEST_F(WidgetsTest, OneBoxOfAGroupIsChosen) {
    write("Boxes", R"({
        "CheckboxGroup": { "checkboxes": ["a", "b"] },
        "children": [{ "name": "a", "position": [-200, 0], "template": "ButtonCheckbox" },
                     { "name": "b", "position": [200, 0], "template": "ButtonCheckbox" }]
    })");
    CheckboxGroup& group = open<CheckboxGroup>("Boxes");
    int changes = 0;
    // The listener is there before the start, yet the count is 1 after the first click, so the
    // choice of the first box at the start isn't signalled.
    group.signalOnChanged.AddListener([&] { ++changes; });
    step();
    auto chosen = [&] {
        return std::vector{group.checkboxes[0]->isChecked(), group.checkboxes[1]->isChecked()};
    };
    EXPECT_THAT(chosen(), ElementsAre(true, false));
    // The second click hits the box that is chosen already: it stays chosen, and the signal is
    // sent once more.
    for (int clicks : {1, 2}) {
        click(group.checkboxes[1]->object());
        EXPECT_THAT(chosen(), ElementsAre(false, true));
        EXPECT_EQ(changes, clicks) << "also for what is chosen already";
    }
    // The group has two boxes, so 7 is out of range and the choice stays as it was.
    group.setCheckedButton(7);
    EXPECT_THAT(chosen(), ElementsAre(false, true)) << "there is no such box";
}

TEST_F(WidgetsTest, ACheckBoxFollowsItsClicks) {
    CheckBox& box = open<CheckBox>("CheckBox");
    int clicks = 0;
    box.signalCheckBoxClick.AddListener([&] { ++clicks; });
    box.createCheckBox({.title = "Remember me"});
    step();
    EXPECT_EQ(box.checkBoxLabel->text(), "Remember me");
    click(box.object());
    EXPECT_TRUE(box.isChecked());
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, APanelGrowsWithItsGrid) {
    write("Rows", R"({
        "Widget": {},
        "WidgetSizeFitGrid": { "grid": "grid", "paddingTop": 3, "paddingLeft": 10, "paddingRight": 4 },
        "children": [{ "name": "grid", "Grid": { "cellWidth": 90, "cellHeight": 40, "cellsInLine": 1 },
                       "children": [{ "name": "a" }, { "name": "b" }] }]
    })");
    Object& panel = open<Widget>("Rows").object();
    step();
    // The width is one cell of 90 with 10 and 4 beside it, 104. The height is two rows of 40 with
    // 3 above, 83. Uneven paddings push the grid off the middle by half their difference: (10 - 4)
    // / 2 = 3 to the right and 3 / 2 = 1.5 down.
    EXPECT_EQ(panel.find<Widget>()->width(), 104);
    EXPECT_EQ(panel.find<Widget>()->height(), 83);
    EXPECT_EQ(panel.findChild("grid")->localPosition(), Vec3(3, -1.5f, 0));
}

TEST_F(WidgetsTest, APictureIsAsHighAsAWideScreenNeeds) {
    struct Case {
        int widget; // its width; the screen is 1920 wide
        Image picture;
        int height;
    };
    // A square picture in a widget of 1000 must become as high as the screen is wide, 1920, and
    // gets 2 more. The flat picture would need only 192 for that width, so it ends at 1082, as
    // does the widget that is wider than the screen.
    for (const Case& tried : {Case{2000, Image(100, 100), 1082}, Case{1000, Image(100, 100), 1922},
                              Case{1000, Image(100, 10), 1082}}) {
        auto& widget = add<SpriteWidget>(root, {}, tried.widget);
        widget.setSprite(std::make_shared<Sprite>("ground", tried.picture));
        auto& background = widget.object().add<CenterFillBackground>();
        background.background = &widget;
        background.root = root.find<UiRoot>();
        step();
        EXPECT_EQ(widget.height(), tried.height) << tried.widget;
    }
}

TEST_F(WidgetsTest, TheScoreNeverWaitsForTheHeroine) {
    // The clip lasts 0.5, so the play(1) below runs well past its end.
    platform().resources->replace("figures/girl.json", R"({
        "parts": [{ "name": "jar" }],
        "clips": { "fill": { "length": 0.5, "jar": { "rotation": [[0, 0], [0.5, 90]] } } }
    })");
    for (bool hasClips : {true, false}) {
        Object& object = Object::create("girl", &root);
        GirlEndLevel& girl = object.add<GirlEndLevel>();
        girl.clipRenderer = &object.add<ClipWidget>();
        if (hasClips) {
            girl.clipStart = girl.clipLoopJar = findClip("girl:fill");
        }
        int ended = 0;
        girl.signalStartAnimationEnded.AddListener([&] { ++ended; });
        // Made anew in each round, so the complaint of the round without clips can't be mixed up
        // with the other round.
        LogCapture log;
        girl.showJarAnimation();
        // Without a clip the signal comes inside the call itself. With one it comes only after the
        // clip, and in both cases it has come just once after play(1), though the loop uses the
        // same clip.
        EXPECT_EQ(ended, hasClips ? 0 : 1);
        play(1);
        EXPECT_EQ(ended, 1);
        EXPECT_EQ(log.has("ClipStart in GirlEndLevel is missing"), !hasClips);
    }
}

TEST_F(WidgetsTest, OnlyTheMainCameraStaysAmongScenes) {
    write("Scene", R"({ "Camera": {}, "OneCamera": {} })");
    write("Main", R"({ "Camera": {}, "OneCamera": { "mainCamera": true } })");
    Ref<OneCamera> alone = &open<OneCamera>("Scene");
    EXPECT_TRUE(alone) << "a scene that is opened by itself must be seen";
    Ref<OneCamera> main = &open<OneCamera>("Main");
    // While the main camera is there, a scene without the mainCamera mark is ended during its own
    // creation. The test therefore takes the plain object and asks whether it is alive.
    Object& second = Template::named("Scene").create(&root);
    EXPECT_FALSE(second.isAlive());
    EXPECT_TRUE(main);
}

TEST_F(WidgetsTest, APulseEndsAtTheUsualSize) {
    Object& button = Object::create("button", &root);
    AnimationPulseBigSmall& pulse = button.add<AnimationPulseBigSmall>();
    play(0.95f);
    EXPECT_GT(button.localScale().x, 1.04f);
    pulse.stopPulsing();
    // The pulse gets time to come to rest after the stop, and the size must then be 1 and not stay
    // at the value it had when it was stopped.
    play(1.8f);
    EXPECT_FLOAT_EQ(button.localScale().x, 1);
    pulse.resumePulsing();
    play(0.9f);
    EXPECT_GT(button.localScale().x, 1.04f);
}

} // namespace
