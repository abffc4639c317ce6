#include "game/scenes/tutorial/lesson_step.h"

#include "framework/storage/key_value.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/widgets/candy_button.h"

using namespace game;

namespace {

class LessonStepTest : public SceneTest {
public:
    LessonStepTest() { KeyValue::setPrefix("tillowmere"); }

    PopUp& openPopUp() {
        InWorkPopUp::create(scene());
        return shown<PopUp>();
    }
    LessonOnce lesson(std::size_t number, const PopUp& popUp) {
        return {.isDue = [=, this] { return due == number; },
                .step = {.text = "Look!",
                         .target = [&popUp] { return &popUp.object(); },
                         .isDone = [=, this] { return done == number; }}};
    }
    void accompany(PopUp& popUp) {
        teachOnce(popUp, "lessons", {lesson(1, popUp), lesson(2, popUp), lesson(3, popUp)});
    }
    std::size_t due = 0;
    std::size_t done = 0;
};

TEST_F(LessonStepTest, LessonsOfAPopUpComeOnceAndInTheirOrder) {
    accompany(openPopUp());
    play(1);
    EXPECT_FALSE(find<Tutorial>());
    due = 2;
    play(1);
    ASSERT_TRUE(find<Tutorial>());
    done = 2;
    play(1);
    EXPECT_FALSE(find<Tutorial>());
    due = 1;
    play(1);
    EXPECT_FALSE(find<Tutorial>()) << "he has come further";

    find<PopUp>()->hide();
    play(1);
    accompany(openPopUp());
    due = 2;
    play(1);
    EXPECT_FALSE(find<Tutorial>()) << "he knows it";
    due = 3;
    play(1);
    ASSERT_TRUE(find<Tutorial>());
    click(find<TutorialContent>()->skipButton()->object());
    play(1);
    EXPECT_FALSE(find<Tutorial>());
    EXPECT_EQ(KeyValue::readInt("lessons"), 3);
}

TEST_F(LessonStepTest, ALessonOfTheSceneEndsWithThePopUpInWhichItGoesOn) {
    PopUp& popUp = openPopUp();
    Task<bool> teaching = teachIn(scene(), popUp, lesson(1, popUp).step);
    play(1);
    EXPECT_TRUE(teaching.isRunning());
    popUp.hideInitiated();
    play(2);
    ASSERT_TRUE(teaching.isDone());
    EXPECT_FALSE(teaching.result());
}

} // namespace
