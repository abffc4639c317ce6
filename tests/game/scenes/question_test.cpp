/*
 * Asks questions through a pop-up whose answer arrives as the result of a task, and checks that
 * the task ends whichever way the pop-up goes. A small pop-up that hands back the wish it was
 * given stands in for real questions, and the tests close it, stack it or open it by touch.
 */
#include "game/scenes/question.h"

#include "engine/ui/button.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/gg_button.h"

#include <functional>
#include <string>

using namespace game;

namespace {

class WishPopUp final : public Question<WishPopUp, std::string> {
public:
    void init(std::string wish) { wish_ = std::move(wish); }
    // Passes the wish without moving it away, so a second call answers with the same text.
    void grant() { answer(wish_); }

private:
    std::string wish_;
};

class QuestionTest : public SceneTest {
public:
    QuestionTest() {
        registerComponents<WishPopUp>();
        write("WishPopUp", R"({ "UiRoot": {}, "Panel": {}, "WishPopUp": {} })");
    }

    // Counts only after the answer has come. The counter is held by reference and must outlive the
    // coroutine, which goes on although the button's listener drops the returned task.
    static Task<> ask(GameScene& scene, int& answers) {
        Task<std::string> wishing = WishPopUp::createPopUp(scene, std::string("rain"));
        co_await wishing;
        ++answers;
    }
};

TEST_F(QuestionTest, IsAnsweredHoweverItEnds) {
    struct Case {
        const char* what;
        std::function<void(WishPopUp&)> end;
        const char* answer;
    };
    // Whoever ends the pop-up without granting the wish gets an empty string, not a task that
    // waits for ever.
    const Case cases[] = {
        {"answered, and pressed again", [](WishPopUp& wish) { wish.grant(), wish.grant(); },
         "rain"},
        {"closed by the player", [](WishPopUp& wish) { wish.hideInitiated(); }, ""},
        {"closed by somebody else", [](WishPopUp& wish) { wish.hide(); }, ""},
        {"destroyed", [](WishPopUp& wish) { wish.object().destroy(); }, ""},
        {"its scene is replaced", [this](WishPopUp&) { change("Ground"); }, ""},
    };
    for (const Case& tried : cases) {
        SCOPED_TRACE(tried.what);
        Task<std::string> wishing = WishPopUp::createPopUp(scene(), std::string("rain"));
        WishPopUp& popUp = shown<WishPopUp>();
        EXPECT_TRUE(wishing.isRunning());
        // The pop-up may be gone after this, so only the task is looked at from here on.
        tried.end(popUp);
        arrive();
        ASSERT_TRUE(wishing.isDone());
        EXPECT_EQ(wishing.result(), tried.answer);
    }
}

TEST_F(QuestionTest, WaitsForItsTurnAndLiesAboveWhatCameBeforeIt) {
    Task<std::string> first = WishPopUp::createPopUp(scene(), std::string("rain"));
    Task<std::string> second = WishPopUp::createPopUp(scene(), std::string("sun"));
    // The later question lies on top and is the first to be closed. The second round begins by
    // checking that the earlier one is still running. The copies in the list see the same end as
    // the originals.
    for (const Task<std::string>& asked : {second, first}) {
        EXPECT_TRUE(asked.isRunning());
        arrive();
        scene().goBack();
        arrive();
        EXPECT_TRUE(asked.isDone());
    }
}

TEST_F(QuestionTest, OfTwoButtonsPressedTogetherOnlyOneAsks) {
    int answers = 0;
    std::vector<Vec2> places{{400, 500}, {1500, 500}};
    for (Vec2 place : places) {
        // Touches are counted from a corner but positions from the middle: on a screen of 1920 by
        // 1080, (400, 500) becomes (-560, -40).
        Object& button = add(scene().object(), place - screen().size / 2).object();
        button.add<BoxCollider>();
        button.add<Button>();
        button.add<GGButton>().signalOnClick.AddListener([&] { ask(scene(), answers); });
    }
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        input().touch(0, phase, places[0]);
        input().touch(1, phase, places[1]);
        // Stepping only after both fingers puts the two releases into the same frame.
        step();
    }
    shown<WishPopUp>().hideInitiated();
    arrive();
    // A second question would show up here once the first is closed.
    EXPECT_FALSE(find<WishPopUp>());
    EXPECT_EQ(answers, 1);
}

} // namespace
