#pragma once

#include "engine/objects/component.h"
#include "engine/values/box.h"
#include "game/board_view/fwd.h"
#include "game/scenes/fwd.h"
#include "game/scenes/tutorial/tutorial_status.h"
#include "match3/board/host/booster.h"
#include "match3/board/model/point.h"

#include <optional>
#include <string>

namespace game {

class BasicAnimation;
class LevelScene;
class MouseInput;
struct LessonStep;
struct LevelLesson;

// Gives the lesson of a level: step by step it darkens all but what it speaks of, and lets the player
// make only the move that it shows. It ends with its last step, or when the player skips it.
class LevelTutorial final : public Component {
public:
    // Only while the level is the player's next one; null otherwise.
    static const LevelLesson* lessonFor(const ILevelInfoExtra& level);
    // Unless it is one of those that are given only once, and has been.
    static void start(LevelScene& scene, const LevelLesson& lesson);

private:
    void begin(LevelScene& scene, const LevelLesson& lesson);
    const LessonStep& currentStep() const;
    void showStep();
    Tutorial& createMoveOverlay(const LessonStep& step);
    Tutorial& createCircleOverlay(const LessonStep& step);
    Box boxOf(const LessonStep& step) const; // of what it speaks of
    Vec2 placeOf(Point cell) const;
    float hiddenShare(const Tutorial& overlay, Point cell) const; // by the girl and her words
    void addOverlay(Tutorial* overlay);

    void onFitted();
    void onSwipe();
    void onAnimationEnd();
    void onBoosterUsed(Booster) { nextStep(); }
    void onContinue();
    void onSkip();
    void nextStep();
    void end();

    const LevelLesson* lesson_ = nullptr;
    std::optional<TutorialStatus> status_;
    Ref<LevelScene> scene_;
    Ref<BasicAnimation> board_;
    Ref<MouseInput> input_;
    Ref<Tutorial> overlay_;
    std::size_t movesMade_ = 0;
};

} // namespace game
