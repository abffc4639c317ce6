#include "game/level/tutorial/level_tutorial.h"

#include "engine/drawing/camera.h"
#include "engine/scenes/template.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "game/analytics/statistics2.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/mouse_input.h"
#include "game/boosters/booster_button.h"
#include "game/level/booster_panel.h"
#include "game/level/level_scene.h"
#include "game/level/score_aims.h"
#include "game/level/tutorial/level_lesson.h"
#include "game/level/tutorial/table_cover.h"
#include "game/player/level_manager.h"
#include "game/scenes/tutorial/circle_overlay.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/tutorial/tutorial_girl.h"
#include "game/scenes/widgets/upright_place.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <algorithm>
#include <limits>
#include <set>

namespace game {

namespace {

ProcessValue<std::set<const LevelLesson*>> given; // of those that are given once

void report(const std::vector<FirstSessionEvent::Info>& steps, std::size_t number) {
    if (number > 0 && number <= steps.size()) {
        FirstSession::logFirstSessionStep(steps[number - 1]);
    }
}

GameMove moveOf(const LessonStep& step) {
    GameMove move(step.swipe, step.to);
    move.detonate = PointList(step.match.begin(), step.match.end());
    move.highlight = PointList(step.highlight.begin(), step.highlight.end());
    move.combo = step.isCombo;
    move.showArrow = step.swipe != step.to;
    return move;
}

TutorialConfig configOf(const LessonStep& step) {
    TutorialConfig config;
    config.hintPosition = step.girl;
    config.textBlockDesign = step.textBlock;
    config.skipOnBlackOverlayClick =
        step.target == LessonTarget::Aims || step.target == LessonTarget::BossAims;
    config.animateContinueButton = step.pulses;
    return config;
}

// Comes from above, from the side on which there is room.
TutorialArrowConfig arrowAt(Vec2 place, float distance, float scale) {
    bool isFromLeft = place.x > 0;
    distance *= scale;
    return {.arrowAngle = isFromLeft ? 135.0f : 45.0f,
            .arrowSize = 140 * scale,
            .arrowPosition = place + Vec2{isFromLeft ? -distance : distance, distance}};
}

} // namespace

const LevelLesson* LevelTutorial::lessonFor(const ILevelInfoExtra& level) {
    int id = level.getDisplayedLevelId();
    return level.isMainLevel() && id == LevelManager::Instance().playerNextLevel()
               ? lessonOfLevel(id)
               : nullptr;
}

void LevelTutorial::start(LevelScene& scene, const LevelLesson& lesson) {
    if (!lesson.isOncePerRun || given->insert(&lesson).second) {
        scene.object().add<LevelTutorial>().begin(scene, lesson);
    }
}

void LevelTutorial::begin(LevelScene& scene, const LevelLesson& lesson) {
    lesson_ = &lesson;
    status_.emplace(std::string(lesson.id));
    scene_ = &scene;
    board_ = scene.object().findInChildren<BasicAnimation>();
    input_ = scene.object().findInChildren<MouseInput>();
    report(lesson.onStart, 1);

    scene.blockUI();
    input_->game()->signalSwipe.AddListener(bind(this, &LevelTutorial::onSwipe));
    board_->signalAnimationFinished.AddListener(bind(this, &LevelTutorial::onAnimationEnd));
    scene.signalFitted.AddListener(bind(this, &LevelTutorial::onFitted));
    if (lesson.booster) {
        scene.signalBoosterUsed.AddListener(bind(this, &LevelTutorial::onBoosterUsed));
        scene.object().findInChildren<BoosterPanel>()->makeBoosterUnlimited(*lesson.booster);
        scene.explainsBoosters = false;
    }
    showStep();
}

void LevelTutorial::showStep() {
    const LessonStep& step = currentStep();
    bool isMove = step.target == LessonTarget::Move;
    Tutorial& overlay = isMove ? createMoveOverlay(step) : createCircleOverlay(step);
    overlay.setTutorialText(Translation::_(step.text));
    overlay.signalSkipTutorialClick.AddListener(bind(this, &LevelTutorial::onSkip));
    overlay.signalContinueTutorialClick.AddListener(bind(this, &LevelTutorial::onContinue));
    addOverlay(&overlay);

    if (isMove) {
        GameMove move = moveOf(step);
        board_->setHintInfo(&move);
        board_->showHint(true);
        input_->only_swipe_points = std::vector{move.swipe, move.to};
    } else {
        board_->setHintInfo(nullptr);
        input_->only_swipe_points.reset();
    }
}

Tutorial& LevelTutorial::createMoveOverlay(const LessonStep& step) {
    TutorialConfig config = configOf(step);
    if (step.swipe == step.to) {
        config.tutorialArrow = arrowAt(placeOf(step.swipe), 65, scene_->scale());
    }
    Tutorial& overlay =
        Tutorial::createWithConfig(*scene_, Template::named("TutorialTable"), config);
    std::vector<Point> bright{step.swipe, step.to};
    bright.insert(bright.end(), step.match.begin(), step.match.end());
    bright.insert(bright.end(), step.highlight.begin(), step.highlight.end());
    prepareTutorialOverlay(overlay, *scene_, bright);
    if (isWindowUpright()) {
        Object& girl = overlay.content->girlPrefab.parent->object();
        girl.setLocalPosition({placeBesideBoard(*scene_), 0});
        return overlay;
    }

    // She stands where the lesson wants her, unless she would hide what she speaks of.
    float leastHidden = std::numeric_limits<float>::max();
    TutorialHintPosition best = step.girl;
    using enum TutorialHintPosition;
    for (TutorialHintPosition position : {step.girl, Bottom, Top, Center, UpperEdge}) {
        overlay.placeGirl(position);
        float hidden = 0;
        for (Point cell : bright) {
            hidden += hiddenShare(overlay, cell);
        }
        if (hidden < leastHidden) {
            leastHidden = hidden;
            best = position;
        }
    }
    overlay.placeGirl(best);
    return overlay;
}

float LevelTutorial::hiddenShare(const Tutorial& overlay, Point cell) const {
    auto side = static_cast<float>(board_->cell_size);
    Box place = Box::around(placeOf(cell), {side, side});
    float hidden = 0;
    for (SpriteWidget* part : overlay.content->girl().object().findAllInChildren<SpriteWidget>()) {
        Box over = place.within(boxIn(&scene_->object(), part->object(), part->box()));
        hidden = std::max(hidden, over.width() * over.height() / (side * side));
    }
    return hidden;
}

Tutorial& LevelTutorial::createCircleOverlay(const LessonStep& step) {
    TutorialConfig config = configOf(step);
    Box target = boxOf(step);
    if (step.target == LessonTarget::Booster) {
        config.tutorialArrow = arrowAt(target.centre(), 110, scene_->scale());
    }
    if (isWindowUpright()) { // what she speaks of lies above or below the board
        config.hintPosition = TutorialHintPosition::Center;
    }
    Vec2 radius = target.size() / 2 + step.windowMargin * scene_->scale();
    return createCircleOverlayStatic(*scene_, Template::named("TutorialCircle"), {},
                                     CircleConfig::createOval(target.centre(), radius), config);
}

Box LevelTutorial::boxOf(const LessonStep& step) const {
    auto* aims = scene_->object().findInChildren<ScoreAims>();
    auto onScreen = [this](const Widget& widget, const Box& part) {
        return boxIn(&scene_->object(), widget.object(), part);
    };
    switch (step.target) {
    case LessonTarget::Aims:
        return onScreen(*aims->aimPlace, aims->takenPlace());
    case LessonTarget::BossAims:
        return onScreen(*aims->bossAimsBackground, aims->bossAimsBackground->box());
    case LessonTarget::Booster: {
        auto* panel = scene_->object().findInChildren<BoosterPanel>();
        const auto& tool = *panel->getBoosterButton(*lesson_->booster)->object().find<Widget>();
        return onScreen(tool, tool.box());
    }
    case LessonTarget::Move:
    case LessonTarget::Cell:
        break;
    }
    auto side = static_cast<float>(board_->cell_size);
    return Box::around(placeOf(step.swipe), {side, side});
}

Vec2 LevelTutorial::placeOf(Point cell) const {
    return scene_->object().pointToLocal(board_->tablePointToRealWorldSpace(cell)).xy();
}

void LevelTutorial::addOverlay(Tutorial* overlay) {
    if (overlay_) {
        overlay_->hide();
    }
    overlay_ = overlay;
}

void LevelTutorial::onFitted() {
    if (overlay_) {
        overlay_->object().destroy();
        showStep();
    }
}

void LevelTutorial::onSwipe() {
    ++movesMade_;
    addOverlay(nullptr);
    report(lesson_->onMoves, movesMade_);
}

void LevelTutorial::onAnimationEnd() {
    report(lesson_->onMovesPlayed, movesMade_);
    nextStep();
}

void LevelTutorial::nextStep() {
    if (status_->isFinished()) {
        return;
    }
    auto step = static_cast<std::size_t>(status_->getStep());
    if (step < lesson_->steps.size() && !input_->game()->gameRunner.isGameEnd()) {
        status_->moveToStep(status_->getStep() + 1);
        showStep();
    } else {
        end();
    }
}

const LessonStep& LevelTutorial::currentStep() const {
    return lesson_->steps[static_cast<std::size_t>(status_->getStep() - 1)];
}

void LevelTutorial::onContinue() {
    if (currentStep().onContinue == LessonContinue::LeadsOn) {
        nextStep();
    } else {
        onSkip();
    }
}

void LevelTutorial::onSkip() {
    if (currentStep().onContinue == LessonContinue::EndsWithHint) {
        input_->game()->findMoves.findPossibleMoves();
        board_->showHint(true);
    }
    end();
}

void LevelTutorial::end() {
    if (status_->isFinished()) {
        return;
    }
    status_->fullTutorialPassed();
    scene_->unblockUI();
    addOverlay(nullptr);
    input_->only_swipe_points.reset();
    board_->removeHintArrow();
    if (lesson_->booster) {
        scene_->explainsBoosters = true;
        input_->game()->boosters.markActiveBoosterAsUsed(); // he may still have it in his hand
        input_->game()->input.enableSwipe();
    }
    Statistics2::logFlowPoint("TutorialFinished", status_->tutorialId);
}

} // namespace game
