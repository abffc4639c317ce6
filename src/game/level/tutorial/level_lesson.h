#pragma once

#include "engine/values/vector.h"
#include "game/analytics/first_session.h"
#include "game/scenes/tutorial/tutorial_config.h"
#include "match3/board/host/booster.h"
#include "match3/board/model/point.h"

#include <optional>
#include <set>
#include <string_view>
#include <vector>

namespace game {

// What a tutorial leaves bright.
enum class LessonTarget { Move, Cell, Aims, BossAims, Booster };

// What the continue button does. "Skip" always ends the lesson, but a hint comes then as well.
enum class LessonContinue { Ends, EndsWithHint, LeadsOn };

struct LessonStep {
    std::string_view text; // a key of the translation
    TutorialHintPosition girl = TutorialHintPosition::Top;
    TutorialTextBlockDesign textBlock = TutorialTextBlockDesign::NoContinueButtonRight;

    // The only swap that the player can make, or the cell to which he can apply the booster.
    Point swipe = {};
    Point to = swipe;
    std::vector<Point> match = {};     // the other pieces that it clears
    std::vector<Point> highlight = {}; // what it is about
    bool isCombo = false;

    LessonTarget target = LessonTarget::Move;
    Vec2 windowMargin = {}; // around another target than a move
    LessonContinue onContinue = LessonContinue::Ends;
    bool pulses = false; // the continue button
};

// How one level explains what is new in it. The cells are those of the level's first board, which
// always looks the same there.
struct LevelLesson {
    int level; // of the main map; 0 for those that no level gives
    std::string_view id;
    std::vector<LessonStep> steps;
    bool isOncePerRun = false;           // not again before the game is started anew
    std::optional<Booster> booster = {}; // costs nothing in this level

    // Steps of the first session.
    std::vector<FirstSessionEvent::Info> onStart = {};
    std::vector<FirstSessionEvent::Info> onMoves = {};
    std::vector<FirstSessionEvent::Info> onMovesPlayed = {};

    // With the pieces that it speaks of, and those that fall into their places meanwhile.
    std::set<int> columns() const;
};

const std::vector<LevelLesson>& levelLessons();
// Null for most.
const LevelLesson* lessonOfLevel(int level);

} // namespace game
