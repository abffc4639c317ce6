/*
 * Builds objects from JSON layouts held in memory and checks the wiring, the reports of faults and
 * the loading of scenes. The small components describe their fields, and the layout code uses
 * these descriptions to fill them, to resolve references by path and to bind events to operations.
 * Tests write layouts first, then either let checkLayouts list the faults or open a scene and look
 * at the result. Components have to be registered before a layout can name them, which the fixture
 * does for the ones defined here.
 */
#include "engine/components.h"
#include "engine/drawing/sprite_library.h"
#include "engine/frame/thread_pool.h"
#include "engine/objects/field_kinds.h"
#include "engine/scenes/scene.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using namespace engine;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Layouts use the names of these values, and the report of a wrong one lists them, so renaming one
// changes both.
enum class Mode { Open, Closed };

// Not a component, but described in the same way, so that a list of such entries can stand inside
// a component's field.
struct Variant {
    std::string id;
    Ref<Object> node;
    static void describe(FieldList& f) {
        f.required("id", &Variant::id);
        f.optional("node", &Variant::node);
    }
};

class Title : public Component {
public:
    const std::string& text() const { return text_; }
    void setText(std::string text) { text_ = std::move(text); }
    // Goes through the getter and the setter, so the field itself can stay private.
    static void describe(ComponentClass& c) { c.optional("text", &Title::text, &Title::setText); }

private:
    std::string text_;
};

// Has a field of each sort that a layout can fill: a reference, an enumeration, a number, a list,
// a map, a template and an event.
class Screen : public Component {
public:
    Ref<Title> title;
    Mode mode = Mode::Open;
    int depth = 1;
    std::vector<Variant> variants;
    OrderedMap<std::string, Vec2> places;
    Template row;
    LayoutEvent<std::string> onShown;
    // Taken down during the wake, so it shows whether the references were wired and the other
    // component was filled by then.
    std::string titleWhenWoken;

    void onWake() override { titleWhenWoken = title ? title->text() : "none"; }
    void hide() { object().setActive(false); }
    // A check of the component's own, for what the types of the fields can't rule out. Its text
    // ends up among the faults of the layout.
    std::vector<std::string> findFaults() const {
        return depth < 0 ? std::vector<std::string>{"lies too deep"} : std::vector<std::string>();
    }
    static void describe(ComponentClass& c) {
        c.required("title", &Screen::title);
        c.optional("mode", &Screen::mode);
        c.optional("depth", &Screen::depth);
        c.optional("variants", &Screen::variants);
        c.optional("places", &Screen::places);
        c.optional("row", &Screen::row);
        c.optional("onShown", &Screen::onShown);
        c.operation("hide", &Screen::hide);
        c.check(&Screen::findFaults);
    }
};

class Bell : public Component {
public:
    LayoutEvent<> onClick;
    static void describe(ComponentClass& c) { c.optional("onClick", &Bell::onClick); }
};

class LayoutTest : public EngineTest {
public:
    LayoutTest() {
        registerComponents<Title, Screen, Bell>();
        forgetFiles();
    }
    // Starts with resources that have nothing but what a test writes, so that no layout of an
    // earlier case gets checked along with it.
    void forgetFiles() { platform().resources = std::make_shared<Resources>("nowhere"); }
    void write(const std::string& name, const std::string& text) {
        platform().resources->replace("layouts/" + name + ".json", text);
    }
};

TEST_F(LayoutTest, BuildsObjectsAndWiresThemBeforeTheyWake) {
    write("Row", R"({ "Title": { "text": "row" },
        "children": [{ "name": "icon", "position": [1, 2], "Title": {} }] })");
    // The screen refers to objects that come later in the text, among its children, so references
    // can only be resolved when the whole tree stands. "second/icon" even leads into an object
    // that comes from a template, where "inside" changes a part of it.
    write("Main", R"({
        "position": [0, 40],
        "Screen": {
            "title": "header/text", "mode": "Closed", "row": "Row",
            "variants": [{ "id": "a" }, { "id": "b", "node": "second/icon" }],
            "places": { "left": [-1, 0] }
        },
        "children": [
            { "name": "header", "layer": 5, "scale": 2, "children": [
                { "name": "text", "Title": { "text": "Hello" } }] },
            { "name": "first", "template": "Row" },
            { "name": "second", "template": "Row", "active": false, "Title": { "text": "changed" },
              "inside": { "icon": { "rotation": 90 } } },
            { "name": "close", "Bell": { "onClick": "Main.hide" } }
        ]})");
    EXPECT_THAT(checkLayouts(), IsEmpty());

    Object& main = openScene("Main");
    Screen& screen = *main.find<Screen>();
    EXPECT_EQ(screen.titleWhenWoken, "Hello");
    EXPECT_EQ(screen.mode, Mode::Closed);
    EXPECT_EQ(screen.places.at("left"), Vec2({-1, 0}));
    Object& icon = *main.findChild("second/icon");
    EXPECT_EQ(screen.variants[1].node, &icon)
        << "a reference leads into the copy, not into the template";
    EXPECT_EQ(icon.localRotation(), Vec3(0, 0, 90));
    EXPECT_EQ(icon.localPosition(), Vec3(1, 2, 0)) << "what isn't set anew stays";
    EXPECT_EQ(main.findChild("second")->find<Title>()->text(), "changed");
    // The change made for the second copy must reach neither the first one nor the template.
    EXPECT_EQ(main.findChild("first")->find<Title>()->text(), "row");
    EXPECT_EQ(main.findChild("header/text")->layer(), 5);
    EXPECT_EQ(screen.row.create<Title>(&main).text(), "row");

    // The event is bound to an object in the layout, and cloning has to bind it to the matching
    // object in the copy, or the copy's button would hide the original.
    Object& copy = main.clone();
    copy.findChild("close")->find<Bell>()->onClick.Invoke();
    EXPECT_FALSE(copy.isActive()) << "the copy's button hides the copy";
    EXPECT_TRUE(main.isActive());
}

namespace other {
// Has the same name as the class above but is another type, as names are taken without their
// namespace.
class Title : public Component {};
} // namespace other

TEST_F(LayoutTest, TwoComponentClassesCantHaveOneName) {
    // Registering the same class again is allowed; only another class under a taken name is
    // refused, and the first one stays.
    registerComponents<Title>();
    EXPECT_THROW(registerComponents<other::Title>(), std::logic_error);
    EXPECT_EQ(findComponentClass("Title"), &ComponentClass::of<Title>());
}

TEST_F(LayoutTest, ReportsEachSortOfFaultWithItsPlace) {
    // The place is the path of objects and then the component; the fault begins with the field,
    // followed by the position within a list, as in "variants: 1: id".
    struct Case {
        const char* layout;
        const char* where;
        const char* fault;
    };
    // An object without a name appears by its position, as in "Bad/0". Columns count characters
    // and not bytes: in the line with "é" the second key begins at column 10, though that letter
    // takes two bytes.
    const Case cases[] = {
        {R"({ "Screeen": {} })", "Bad", "Screeen: there is no such component"},
        {R"({ "Title": { "txt": "" } })", "Bad: Title",
         "txt: there is no such field, only enabled, text"},
        {R"({ "Title": { "text": 5 } })", "Bad: Title", "text: must be a text"},
        {R"({ "Screen": {} })", "Bad: Screen", "title: must be given"},
        {R"({ "Title": {}, "Screen": { "title": ".", "mode": "Ajar" } })", "Bad: Screen",
         "mode: \"Ajar\" is none of Open, Closed"},
        {R"({ "Screen": { "title": "nobody" } })", "Bad: Screen",
         "title: there is no object \"nobody\""},
        {R"({ "Screen": { "title": "." } })", "Bad: Screen",
         "title: the object \".\" has no Title"},
        {R"({ "Title": {}, "Screen": { "title": ".", "variants": [{ "id": "a" }, {}] } })",
         "Bad: Screen", "variants: 1: id: must be given"},
        {R"({ "Title": {}, "Screen": { "title": ".", "row": "Missing" } })", "Bad: Screen",
         "row: there is no layout \"Missing\""},
        {R"({ "Title": {}, "Screen": { "title": ".", "depth": -1 } })", "Bad: Screen",
         "lies too deep"},
        {R"({ "children": [{ "name": "b", "Bell": { "onClick": "Bad.explode" } }] })",
         "Bad/b: Bell", "onClick: the object \"Bad\" has no fitting operation \"explode\""},
        {R"({ "children": [{ "name": "x", "Title": {} }, { "name": "x" }], "Screen": { "title": "x" } })",
         "Bad: Screen", "title: 2 objects are named \"x\""},
        {R"({ "postion": [1, 2] })", "Bad", "postion: an object has nothing of this name"},
        {R"({ "children": [{ "template": "Missing" }] })", "Bad/0",
         "there is no layout \"Missing\""},
        {R"({ "children": [{ "template": "Bad" }] })", "Bad.json", "is nested in itself"},
        {"{ \"Title\": {},\n  \"é\": 1 \"x\": 2 }", "Bad.json",
         "line 2, column 10: JSON object isn't"},
        {"{ \"Title\": {},\n  \"Title\": {} }", "Bad.json", "line 2, column 3: JSON key \"Title\""},
    };
    for (const Case& c : cases) {
        forgetFiles();
        write("Bad", c.layout);
        // Exactly one fault is expected for each layout, so a mistake must not draw further
        // reports after it.
        EXPECT_THAT(checkLayouts(), ElementsAre(AllOf(HasSubstr("Bad.json: "), HasSubstr(c.where),
                                                      HasSubstr(c.fault))))
            << c.layout;
    }
}

TEST_F(LayoutTest, AHeldBackSceneWakesInTheFrameAfterItMay) {
    write("Row", R"({ "Title": { "text": "row" } })");
    write("Main", R"({ "children": [{ "name": "a", "template": "Row" }] })");
    std::shared_ptr<SceneLoad> load = loadScene("Main", true);
    float before = 0;
    // Loading stops at 0.9 as long as the scene is held back, and until then the progress must
    // never fall.
    while (load->progress() < 0.9) {
        EXPECT_GE(load->progress(), before);
        before = load->progress();
        waitForLoads();
        step();
    }
    settle();
    EXPECT_THAT(Object::roots(), IsEmpty());
    load->allowActivation();
    // Permission alone wakes nothing; the scene appears with the next step.
    EXPECT_FALSE(load->isDone());
    step();
    EXPECT_TRUE(load->isDone());
    ASSERT_TRUE(load->root());
    EXPECT_EQ(load->root()->name(), "Main");
}

// Whoever draws a picture of a screen waits for all that it shows, so its scene doesn't.
TEST_F(LayoutTest, AScreenshotNeedsNoPicturesBeforeItsSceneWakes) {
    // The layout uses SpriteWidget, which isn't among the components that the fixture registers.
    registerEngineComponents();
    countLoadsByFrames();
    prepareSpritesAhead();
    std::string children;
    for (const char* name : {"a", "b", "c"}) {
        platform().resources->replace("sprites/" + std::string(name) + ".svg",
                                      R"(<svg width="8" height="8"/>)");
        // Doubled braces come out of the formatting as single ones, and only the lone pair takes
        // the name.
        children += (children.empty() ? "" : ",") +
                    fmt::format(R"({{ "SpriteWidget": {{ "sprite": "{}" }} }})", name);
    }
    write("Main", R"({ "children": [)" + children + "] }");
    std::shared_ptr<SceneLoad> load = loadScene("Main", true);
    // Stops after ten frames, so a load that waited for the pictures would fail the expectation
    // below instead of hanging the test.
    for (int frame = 0; frame < 10 && load->progress() < 0.9; ++frame) {
        waitForLoads();
        step();
    }
    EXPECT_GE(load->progress(), 0.9);
}

TEST_F(LayoutTest, AFailedSceneTellsItsCaller) {
    LogCapture log;
    write("Broken", R"({ "Nothing": {} })");
    // One layout exists but names an unknown component, the other doesn't exist at all. Both must
    // throw from either question to the load and leave their name in the log.
    for (const char* name : {"Broken", "Missing"}) {
        std::shared_ptr<SceneLoad> load = loadScene(name);
        settle();
        EXPECT_ANY_THROW(load->progress()) << name;
        EXPECT_ANY_THROW(load->isDone()) << name;
        EXPECT_TRUE(log.has(name));
    }
}

TEST_F(LayoutTest, AnEventThatIsBoundAnewForgetsItsTemplatesBinding) {
    write("Close",
          R"({ "Bell": { "onClick": "Close.hide" }, "Title": {}, "Screen": { "title": "." } })");
    write("Main", R"({ "Title": {}, "Screen": { "title": "." }, "children": [
        { "name": "close", "template": "Close", "Bell": { "onClick": "Main.hide" } }] })");
    Object& main = openScene("Main");
    Object& close = *main.findChild("close");
    close.find<Bell>()->onClick.Invoke();
    EXPECT_FALSE(main.isActive());
    // The template's own binding would have hidden this object. It still counts as active below a
    // hidden parent, so isActive tells only of the object's own switch.
    EXPECT_TRUE(close.isActive());
}

TEST_F(LayoutTest, ATemplateMayLeaveRequiredFieldsToItsUsers) {
    // Forgets the files first, which also removes Main in the second round and leaves Window
    // without a user.
    auto writeFrames = [&] {
        forgetFiles();
        write("Frame", R"({ "Screen": {} })");
        write("Window", R"({ "template": "Frame", "Title": {} })");
    };
    writeFrames();
    // Frame leaves the title open, Window adds the Title component but still doesn't set the
    // reference, and only this user gives it.
    write("Main", R"({ "children": [
        { "name": "a", "template": "Window", "Screen": { "title": "." } }] })");
    EXPECT_THAT(checkLayouts(), IsEmpty());
    EXPECT_TRUE(openScene("Main").findChild("a")->find<Screen>()->title);
    // As a scene of its own, Window has nobody left to give the title, so opening it fails
    // although the check has passed.
    EXPECT_THROW(openScene("Window"), LayoutError);

    writeFrames();
    // Frame isn't reported, since Window uses it as a template. The fault falls on the last layout
    // in the chain.
    EXPECT_THAT(checkLayouts(),
                ElementsAre("layouts/Window.json: Window: Screen: title: must be given"))
        << "nobody uses it as a template";
}

} // namespace
