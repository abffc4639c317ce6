/*
 * Sends presses, drags and releases through the real input to a `MouseInput` on a nine by nine
 * board, and compares what the game then tells its view. The view is a `Log`, which turns swaps
 * and selections into text and shows no animation. A move stays unfinished until a test calls
 * `finish()`, so a test can put a touch before, during or after it.
 */
#include "game/board_view/mouse_input.h"

#include "../../engine/ui/ui_test.h"
#include "engine/values/log.h"
#include "game/devtools/solver/solver_api.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/timeline/core_states.h"
#include "match3/board/timeline/movements.h"
#include "match3/features/match3_config.h"

#include <fmt/format.h>

namespace game {
namespace {

constexpr std::string_view nineByNine = R"({
    "size": [9, 9], "score": [10, 20, 30], "moves": 1000,
    "fruits": ["Green", "Yellow", "Violet", "Orange", "Red", "Blue"],
    "table": [[1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1],
              [1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1],
              [1,1,1,1,1,1,1,1,1]],
    "tasks": {"maxActive": 1, "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 9999}]}
})";

// Cells of 100 units. It writes down what the player does, and plays for as long as the test likes.
class Log : public AnimationInterface {
public:
    std::string done;

    // The flag is cleared before the callback runs, so an animation started from inside the
    // callback stays marked as playing. A second call in a row does nothing.
    void finish() {
        if (std::exchange(playing_, false)) {
            onEnd_();
        }
    }

    Point getTouchPoint(Vec2 p) override {
        // Rounds down and not towards zero: x = 350 is column 3, and x = -40 is column -1, where a
        // bare cast would give column 0 and put a touch beside the board onto it.
        return {static_cast<int>(std::floor(p.x / 100)), static_cast<int>(std::floor(p.y / 100))};
    }
    void setAnimationEndCallback(CallbackVoid callback) override { onEnd_ = std::move(callback); }
    void startAnimation() override { playing_ = true; }
    void addStateChange(const Shared<StateChange>& record) override {
        auto* swap = record->argumentAs<SwipeTaskArgument>();
        // The state is tested first because `swap` is null for records with another kind of
        // argument.
        if (record->newState == CoreStates::SwipeForward && swap->isSwipeFrom) {
            done += fmt::format("swap {} {}", record->point.ToString(),
                                swap->swipeToPointPtr->ToString());
        }
    }
    // An empty point means that the selection is taken back, which leaves no text.
    void setClickPoint(PointPtr p) override { done += p ? "select " + p->ToString() : ""; }

private:
    CallbackVoid onEnd_;
    bool playing_ = false;
};

class MouseInputTest : public UiTest {
public:
    MouseInputTest() {
        Match3Config::init();
        game = ShuffleMatch3Core::createGame(*SolverApi::getLevelTask(nineByNine, {}).level);
        // The zone covers 900 by 900 units around the middle of the screen. Its pivot is the
        // bottom left corner, so local positions start at 0 there, as `Log::getTouchPoint`
        // expects.
        Widget& zone = add(root, {-450, -450}, 900, 900);
        zone.setPivot(Pivot::BottomLeft);
        zone.object().add<BoxCollider>();
        touches = &zone.object().add<MouseInput>();
        view = &zone.object().add<Log>();
        game->gameRunner.setAnimation(view.get());
        game->algorithm->setUserInput(touches.get());
        game->startGame();
        game->gameRunner.startGame();
        // Starting the game also starts an animation, and touches bring no move until it has
        // ended.
        view->finish();
        touches->startTrackingTouch();
    }
    // In cells.
    static Vec2 at(Vec2 cell) { return Vec2{960 - 450, 540 - 450} + cell * 100; }

    // What comes of a touch that goes this way, and stays nowhere in between.
    std::string gesture(const std::vector<Vec2>& way) {
        view->done.clear();
        // With `at`, cell position (3.5, 4.5) becomes screen position (860, 540), the middle of
        // cell (3 4).
        press(at(way.front()));
        for (std::size_t i = 1; i < way.size(); ++i) {
            drag(at(way[i]));
        }
        release(at(way.back()));
        // Copied before the move is ended, so that nothing the game writes while it settles gets
        // into the answer.
        std::string done = view->done;
        view->finish();
        // Without this, a cell selected by one gesture would still be selected when the next one
        // begins.
        game->input.setClickPoint(std::nullopt);
        return done;
    }

    std::shared_ptr<ShuffleMatch3Core> game;
    Ref<MouseInput> touches;
    Ref<Log> view;
};

TEST_F(MouseInputTest, UnderstandsWhatThePlayerMeans) {
    // The longer of the two distances from the press gives the direction, and the target is the
    // neighbour on that side, however far the finger went. From (3.5, 4.9) to (3.9, 5.1) is 0.4
    // across and 0.2 up, so the swap goes to (4 4) although the finger ends in (3 5). Equal
    // distances count as across.
    const struct {
        std::vector<Vec2> way;
        const char* done;
    } gestures[] = {
        {{{3.5f, 4.5f}}, "select (3 4)"},
        {{{3.5f, 4.5f}, {3.9f, 4.8f}}, "select (3 4)"},
        {{{3.5f, 4.5f}, {4.1f, 4.5f}}, "swap (3 4) (4 4)"},
        {{{3.5f, 4.5f}, {3.5f, 3.9f}}, "swap (3 4) (3 3)"},
        {{{3.5f, 4.5f}, {5.5f, 6.5f}}, "swap (3 4) (4 4)"}, // quick
        {{{3.5f, 4.5f}, {4.2f, 7.9f}}, "swap (3 4) (3 5)"}, // and slanted
        {{{3.5f, 4.9f}, {3.9f, 5.1f}}, "swap (3 4) (4 4)"}, // from the edge of its cell
        {{{7.5f, 4.5f}, {9.4f, 4.6f}}, "swap (7 4) (8 4)"}, // out of the board
        {{{8.5f, 4.5f}, {9.4f, 4.6f}}, ""},
        {{{8.5f, 4.5f}, {9.4f, 4.6f}, {7.4f, 4.6f}}, "swap (8 4) (7 4)"}, // and back
        {{{9.4f, 4.5f}, {8.5f, 4.5f}}, ""},
    };
    for (const auto& [way, done] : gestures) {
        EXPECT_EQ(gesture(way), done) << way.back().x << " " << way.back().y;
    }
}

// On a slow device all of it happens between two frames.
TEST_F(MouseInputTest, ASwipeBeginsWhereItWasPressedHoweverShortItIs) {
    Vec2 from = at({3.5f, 4.5f});
    Vec2 to = at({7.5f, 4.5f});
    view->done.clear();
    // All four events arrive before the next frame. Whoever asked only for the latest position
    // would find the mouse in cell (7 0), yet the swap has to start from (3 4).
    input().pressMouse(true, from);
    input().moveMouse(to);
    input().pressMouse(false, to);
    input().moveMouse(at({7.5f, 0.5f}));
    play(0.1f);
    EXPECT_EQ(view->done, "swap (3 4) (4 4)");
    view->finish();

    view->done.clear();
    input().touch(0, TouchPhase::Began, from);
    input().touch(0, TouchPhase::Moved, to);
    input().touch(0, TouchPhase::Ended, to);
    play(0.1f);
    EXPECT_EQ(view->done, "swap (3 4) (4 4)");
}

TEST_F(MouseInputTest, AnotherFingerMayBeDownBeforeTheMoveHasEnded) {
    press(at({3.5f, 4.5f}));
    drag(at({4.5f, 4.5f}));
    view->done.clear();
    // The move is over but the finger is still down; it has to be lifted before it can swap again.
    view->finish();
    drag(at({5.5f, 4.5f}));
    release(at({6.5f, 4.5f}));
    EXPECT_EQ(view->done, "") << "a finger moves once";

    ASSERT_EQ(gesture({{3.5f, 4.5f}}), "select (3 4)");
    // Starts a move without any finger, so the press that follows falls into a running animation.
    game->swipe.swipe({3, 4}, {4, 4});
    view->done.clear();
    press(at({3.5f, 7.5f}));
    drag(at({5.5f, 7.5f}));
    EXPECT_EQ(view->done, "");
    view->finish();
    // The finger was pressed in column 3 and had reached column 5 when the animation ended, so the
    // swap counts from (5 7).
    drag(at({6.5f, 7.5f}));
    EXPECT_EQ(view->done, "swap (5 7) (6 7)") << "from where it was when the board came to rest";
    view->finish();

    game->swipe.swipe({3, 4}, {4, 4});
    view->done.clear();
    press(at({3.5f, 7.5f}));
    // Pressed and released within the same move, so nothing may be left over for the drag after
    // it.
    release(at({3.5f, 7.5f}));
    view->finish();
    drag(at({4.5f, 7.5f}));
    EXPECT_EQ(view->done, "") << "it has gone";
}

TEST_F(MouseInputTest, ForgetsAPressWhenTheGameIsHidden) {
    press(at({3.5f, 4.5f}));
    view->done.clear();
    pauseApplication(true);
    pauseApplication(false);
    play(0.1f);
    EXPECT_EQ(view->done, "");
    // Only the old press is dropped; a new one works at once.
    EXPECT_EQ(gesture({{3.5f, 7.5f}, {4.5f, 7.5f}}), "swap (3 7) (4 7)");
}

TEST_F(MouseInputTest, FollowsOneFingerOnly) {
    press(at({3.5f, 4.5f}));
    view->done.clear();
    // The second finger comes and goes on (7 7) while the first rests. It must neither select that
    // cell nor end the first touch, which still swaps from (3 4) afterwards.
    input().touch(1, TouchPhase::Began, at({7.5f, 7.5f}));
    step();
    input().touch(1, TouchPhase::Ended, at({7.5f, 7.5f}));
    step();
    EXPECT_EQ(view->done, "");
    drag(at({2.5f, 4.5f}));
    EXPECT_EQ(view->done, "swap (3 4) (2 4)");
}

TEST_F(MouseInputTest, KeepsToTheCellsOfATutorialAndToTaps) {
    touches->only_swipe_points = {{2, 2}, {2, 3}};
    EXPECT_EQ(gesture({{5.5f, 5.5f}}), "");
    // Both ends of a swap have to be in the list: (2 2) is, (3 2) is not.
    EXPECT_EQ(gesture({{2.5f, 2.5f}, {3.5f, 2.5f}}), "");
    EXPECT_EQ(gesture({{2.5f, 2.5f}, {2.5f, 5.5f}}), "swap (2 2) (2 3)");
    touches->only_swipe_points.reset();
    // Swipes are now off for the whole board, while a tap still selects.
    touches->disableSwipe();
    EXPECT_EQ(gesture({{2.5f, 2.5f}, {3.5f, 2.5f}}), "");
    EXPECT_EQ(gesture({{2.5f, 2.5f}}), "select (2 2)");
}

TEST_F(MouseInputTest, StaysSilentWhenItsLevelHasGone) {
    // The input goes first and its game after it. The end of an animation and the call to track
    // touches come later still, and neither may make it react to the touches below.
    touches->destroy();
    game = nullptr;
    view->signalAnimationFinished.Invoke();
    touches->startTrackingTouch();
    LogCapture log;
    press(at({3.5f, 4.5f}));
    drag(at({4.5f, 4.5f}));
    release(at({4.5f, 4.5f}));
    EXPECT_EQ(log.lines().size(), 0u);
}

} // namespace
} // namespace game
