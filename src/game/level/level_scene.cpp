#include "game/level/level_scene.h"

#include "engine/objects/field_kinds.h"
#include "engine/sound/sound_clip.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "framework/core/sound_manager.h"
#include "framework/services/loading/loading_task_list.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/mouse_input.h"
#include "game/economy/booster_manager.h"
#include "game/economy/buy_inner_product_route.h"
#include "game/economy/life_manager.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/settings_panel.h"
#include "game/level/aim_level_pop_up.h"
#include "game/level/booster_panel.h"
#include "game/level/booster_pulse.h"
#include "game/level/end_level_scene.h"
#include "game/level/main_level_info_extra.h"
#include "game/level/more_moves_route.h"
#include "game/level/score_panel.h"
#include "game/level/tutorial/booster_usage.h"
#include "game/level/tutorial/level_tutorial.h"
#include "game/online/analytics_manager.h"
#include "game/online/first_session.h"
#include "game/player/level_manager.h"
#include "game/scenes/loading_scene.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/fitting_scale.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <utility>

namespace game {

void LevelScene::describe(ComponentClass& c) {
    c.required("board", &LevelScene::board_);
    c.required("beside", &LevelScene::beside_);
    c.required("panel", &LevelScene::panel_);
    c.required("boosterPanel", &LevelScene::boosterPanel_);
    c.required("settings", &LevelScene::settings_);
    c.required("skipButton", &LevelScene::skipButton_);
    c.optional("music", &LevelScene::music_);
    c.optional("soundWin", &LevelScene::soundWin_);
    c.optional("soundLose", &LevelScene::soundLose_);
}

void LevelScene::openScene(Params params) {
    LoadingScene::executeLoadingTaskInteractive(getLoadingTask(std::move(params)));
}

LoadingTaskPtr LevelScene::getLoadingTask(Params params) {
    return getOpenSceneLoadingTask<LevelScene>(
        "LevelScene", [params = std::move(params)](LevelScene& scene) { scene.params_ = params; });
}

LoadingTaskPtr LevelScene::getBeforeStartLoadingTask() {
    if (!params_.level) { // as tools open it
        LevelManager& levels = LevelManager::Instance();
        params_.level = std::make_shared<MainLevelInfoExtra>(
            levels.getLevelById(levels.playerNextLevel()), LevelAssistanceType::None);
    }
    return ground_.getLoadTask(*params_.level);
}

void LevelScene::onStartBeforeVisible() {
    ground_.showIn(*this);
    game_ = ShuffleMatch3Core::createGame(*params_.level, params_.startingBoosters);
    game_->signalWin.AddListener(bind(this, &LevelScene::onWin));
    game_->signalBonusScoreAdded.AddListener(bind(this, &LevelScene::onBonusScoreAdded));
    game_->signalLose.AddListener(bind(this, &LevelScene::onLose));
    game_->signalLoseNoMoves.AddListener(bind(this, &LevelScene::onNoMoves));

    game_->boosters.stock = &BoosterManager::Instance();
    game_->boosters.signalOnBoosterApplied.AddListener(bind(this, &LevelScene::onBoosterApplied));
    boosterPulse_ = &object().add<BoosterPulse>();
    boosterPulse_->init(game_, *boosterPanel_);

    // The aims are shown while the board is bound, so their panel comes first.
    panel_->init(game_->game_status, params_.level->levelInfo()->levelId);
    board_->algorithm = game_->algorithm;
    fitScreen();
    game_->gameRunner.setAnimation(board_.get());
    game_->algorithm->setUserInput(board_->object().findInChildren<MouseInput>());
    board_->signalAnimationStarted.AddListener(bind(this, &LevelScene::blockUI));
    board_->signalAnimationStarted.AddListener(bind(this, &LevelScene::hideBoosterTutorial));
    board_->signalAnimationFinished.AddListener(bind(this, &LevelScene::unblockUI));
    board_->signalAnimationFinished.AddListener(
        bind(boosterPulse_.get(), &BoosterPulse::onMoveEnd));
    board_->signalAnimationFinished.AddOnce(bind(this, &LevelScene::onBoardReady));
    ExtendEvent::AddListener(board_->signalAnimationFinished, panel_->signalOnMoveEnd);
    game_->startGame();

    settings_->signalLeaveLevelClick.AddListener(bind(this, &LevelScene::pressedQuitButton));
    boosterPanel_->init(params_.level);
    BoosterManager& boosters = BoosterManager::Instance();
    boosters.signalBoosterSelected.AddListener(bind(this, &LevelScene::onBoosterSelected));
    boosters.signalInitiateBoosterBuyPopUp.AddListener(bind(this, &LevelScene::onBoosterMissing));
}

// The board gets smaller cells instead of being scaled, so that its covers and effects fit as well.
void LevelScene::fitScreen() {
    constexpr float neededWidth = 1920;
    scale_ = fittingScale(*object().find<UiRoot>(), neededWidth);
    beside_->object().setLocalScale({scale_, scale_, 1});
    for (AnchoredRectangle* part : beside_->object().findAllInChildren<AnchoredRectangle>()) {
        part->updateAnchors();
    }
    board_->object().setLocalPosition(board_->object().localPosition() * scale_);
    auto scaled = [this](int size) { return static_cast<int>(static_cast<float>(size) * scale_); };
    board_->setContentSize(
        {scaled(board_->tableWrap->width()), scaled(board_->tableWrap->height())});
}

void LevelScene::onStartFullyVisible() {
    if (music_) {
        SoundManager::playBackgroundMusic(music_);
    }
    game_->gameRunner.startGame();
    if (!LevelTutorial::lessonFor(*params_.level)) {
        board_->showDirectionAnimation();
    }
    AnalyticsManager::Instance().logOpenLevel(*params_.level);
}

void LevelScene::onBoardReady() {
    if (const LevelLesson* lesson = LevelTutorial::lessonFor(*params_.level)) {
        LevelTutorial::start(*this, *lesson);
    }
    game_->input.startTrackingTouch();
}

void LevelScene::onBeforeDestroy() {
    BoosterManager& boosters = BoosterManager::Instance();
    boosters.signalBoosterSelected.RemoveListener(bind(this, &LevelScene::onBoosterSelected));
    boosters.signalInitiateBoosterBuyPopUp.RemoveListener(
        bind(this, &LevelScene::onBoosterMissing));
}

void LevelScene::blockUI() {
    settings_->blockPanel();
    boosterPanel_->disableBoosters();
    boosterPulse_->pause();
}

void LevelScene::unblockUI() {
    settings_->unBlockPanel();
    boosterPanel_->enableBoosters();
}

void LevelScene::onBoosterSelected(Booster booster) {
    if (BoosterManager::isStartingBooster(booster)) {
        return;
    }
    signalBoosterUsed.Invoke(booster);
    if (explainsBoosters) {
        hideBoosterTutorial();
        boosterTutorial_ = &BoosterUsageTutorial::show(*this, booster);
    }
    game_->boosters.useBooster(booster);
}

void LevelScene::hideBoosterTutorial() {
    if (boosterTutorial_) {
        boosterTutorial_->hide();
    }
}

void LevelScene::onBoosterApplied(Booster booster) {
    if (booster == Booster::Bomb) {
        SoundManager::playEffect(board_->soundBoosterBomb);
    } else if (booster == Booster::Stripes) {
        SoundManager::playEffect(board_->soundBoosterStripe);
    }
}

void LevelScene::onBoosterMissing(Booster booster) {
    route<BuyBoosterRoute>().startBuyBoosterRoute(booster, {}, [](bool) {});
}

void LevelScene::onWin() {
    if (std::exchange(isOver_, true)) {
        return;
    }
    SoundManager::playEffect(soundWin_);
    AimLevelPopUp::createPopUp(*this,
                               {.level = params_.level, .status = AimLevelPopUp::Mode::WinLevel},
                               bind(this, &LevelScene::addBonusScore));
    int level = params_.level->getDisplayedLevelId();
    if (level <= 2) {
        FirstSession::logFirstSessionStep(level == 1 ? FirstSessionEvent::Level1_FinishAim
                                                     : FirstSessionEvent::Level2_FinishAim);
    }
}

// What is left of the moves becomes points.
void LevelScene::addBonusScore() {
    settings_->object().setActive(false); // she needs its place
    panel_->showLevelEndCoins(NextDepth(), *panel_->girlEndLevel);
    skipButton_->object().setActive(true);
    skipButton_->signalOnClick.AddListener(bind(this, &LevelScene::onSkipClick));
    game_->gameRunner.addBonusScore();
}

// The points are known already. Only the board still plays what brings them.
void LevelScene::onSkipClick() {
    GameStatus& status = *game_->game_status;
    status.setScoreToCalculatedScore(game_->calculateDetonation.calculatedScore);
    status.subtractMoves(status.moves());
    onBonusScoreAdded();
}

void LevelScene::onBonusScoreAdded() {
    if (std::exchange(isScoreFinal_, true)) {
        return;
    }
    AnalyticsManager::Instance().logLevelWin(*params_.level);
    int level = params_.level->getDisplayedLevelId();
    LevelManager::Instance().setLevelScore(level, game_->game_status->score(), 0);
    LifeManager::Instance().returnLife();
    if (level == 1) { // what its star is for is told on the farm
        FirstSession::logFirstSessionStep(FirstSessionEvent::Level1_Win);
        LoadingScene::executeLoadingTaskInteractive(ChooseLevelScene::getLoadingTask());
    } else {
        openEndLevel(LevelEndType::WinLevel);
    }
}

void LevelScene::offerMoves(bool isBoardDead) {
    if (std::exchange(isOver_, true)) {
        return;
    }
    SoundManager::playEffect(soundLose_);
    route<MoreMovesRoute>().startMoreMovesRoute(
        params_.level, game_, isBoardDead, [this](bool playsOn) {
            isOver_ = !playsOn;
            if (isOver_) {
                AnalyticsManager::Instance().logLevelLose(*params_.level,
                                                          AnalyticsManager::LoseType::NoMoves);
                openEndLevel(LevelEndType::LoseLevel);
            }
        });
}

void LevelScene::pressedQuitButton() {
    if (std::exchange(isOver_, true)) {
        return;
    }
    settings_->hideSettingsPanel();
    SoundManager::playEffect(soundLose_);
    board_->object().findInChildren<MouseInput>()->stopTrackingTouch();
    AimLevelPopUp::createPopUp(*this, {params_.level, AimLevelPopUp::Mode::Quit}, [this] {
        AnalyticsManager::Instance().logLevelLose(*params_.level, AnalyticsManager::LoseType::Quit);
        openEndLevel(LevelEndType::Quit);
    });
}

void LevelScene::openEndLevel(LevelEndType endType) {
    LoadingTaskExecutor::execute(EndLevelScene::getLoadingTask(
        {.level = params_.level, .endType = endType, .score = game_->game_status->score()}));
}

} // namespace game
