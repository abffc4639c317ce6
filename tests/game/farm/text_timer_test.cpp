/*
 * Lets time run with play() and checks that a countdown label keeps up with its end time and
 * signals the end once, and that a speed-up pop-up leaves when its timer runs out.
 */
#include "game/farm/map/text_timer.h"

#include "engine/ui/label.h"
#include "framework/time/time_utils.h"
#include "game/farm/story/speed_up_pop_up.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/scene_test.h"

using namespace game;

namespace {

class TextTimerTest : public SceneTest {};

TEST_F(TextTimerTest, CountsDownAndTellsOnceThatTheTimeHasCome) {
    Object& object = Object::create("timer");
    Label& label = object.add<Label>();
    label.setText("from the layout");
    TextTimer& timer = object.add<TextTimer>();
    timer.targetLabel = &label;
    int ends = 0;
    timer.signalTimeIsUp.AddListener([&] { ++ends; });
    play(2);
    EXPECT_EQ(label.text(), "") << "there is no time yet";

    timer.setTimeEnd(TimeUtilsMS::Now() + 65'000);
    EXPECT_EQ(label.text(), "1m 5s");
    // 63 of the 65 seconds leave about two, so the signal must still be silent; the next ten go
    // past the end.
    play(63);
    EXPECT_EQ(label.text().back(), 's');
    EXPECT_EQ(ends, 0);
    play(10);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(label.text(), "");

    timer.autoFinish = false;
    // An end five seconds in the past shows as zero, not as a negative time.
    timer.setTimeEnd(TimeUtilsMS::Now() - 5'000);
    play(2);
    EXPECT_EQ(label.text(), "0s");
    EXPECT_EQ(ends, 1);
}

TEST_F(TextTimerTest, NobodyIsAskedToPayForWhatHasJustBeenFinished) {
    SerTask task;
    TimerInfo timer;
    timer.task = &task;
    timer.finishedAtTime = TimeUtilsMS::Now() + 4'000;
    SpeedUpPopUp::createPopUp(scene(), timer);
    EXPECT_TRUE(find<SpeedUpPopUp>());
    play(5);
    EXPECT_FALSE(find<SpeedUpPopUp>());
}

} // namespace
