#include "game/scenes/widgets/backward_timer.h"

#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "framework/time/time_utils.h"
#include "game/farm/story/speed_up_pop_up.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/scene_test.h"

using namespace game;

namespace {

class BackwardTimerTest : public SceneTest {};

TEST_F(BackwardTimerTest, CountsDownAndTellsOnceThatTheTimeHasCome) {
    write("Countdown",
          R"({ "children": [{ "Label": {}, "BackwardTimer": { "timerLabel": "." } }] })");
    change("Ground");
    Object& object = Template::named("Countdown").create(&scene().object());
    auto& timer = *object.findInChildren<BackwardTimer>();
    auto& label = *object.findInChildren<Label>();
    int ends = 0;
    timer.signalOnTimeUp.AddListener([&] { ++ends; });

    timer.startTimer(TimeUtilsMS::Now() + 65'000);
    EXPECT_EQ(label.text(), "1m 5s");
    play(63);
    EXPECT_EQ(label.text().back(), 's');
    EXPECT_EQ(ends, 0);
    play(10);
    EXPECT_EQ(label.text(), "0s");
    EXPECT_EQ(ends, 1);

    timer.startTimer(TimeUtilsMS::Now() - 5'000);
    EXPECT_EQ(ends, 2) << "an end that has passed is told at once";
    timer.startTimer(0);
    play(2);
    EXPECT_EQ(label.text(), "") << "there is no end to wait for";
    EXPECT_EQ(ends, 2);
}

TEST_F(BackwardTimerTest, NobodyIsAskedToPayForWhatHasJustBeenFinished) {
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
