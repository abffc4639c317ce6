#include "game/level/level_end.h"

#include "engine/input/input.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/values/log.h"
#include "framework/device/sound_manager.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/time/each_second.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/first_session.h"
#include "game/board_view/basic_animation.h"
#include "game/hub/tutorial_manager.h"
#include "game/level/aim_level_pop_up.h"
#include "game/level/booster_panel.h"
#include "game/level/leave_level_pop_up.h"
#include "game/level/level_descriptor.h"
#include "game/level/level_scene.h"
#include "game/level/more_moves_route.h"
#include "game/level/piggy_bank.h"
#include "game/level/score_aims.h"
#include "game/level/score_panel.h"
#include "game/level/settings_panel.h"
#include "game/lives/life_manager.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/player/level_effort.h"
#include "game/player/level_manager.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/currency_counters.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

bool isAnythingPressed() {
    return input().mouseButton().down ||
           std::ranges::count(input().touches(), TouchPhase::Began, &Touch::phase) > 0;
}

// The event tells how often it was lost before.
void logLoss(const LevelDescriptor& level, AnalyticsManager::LoseType type) {
    AnalyticsManager::Instance().logLevelLose(level, type);
    if (level.isMainLevel()) {
        LevelEffort::Instance().logLevelLose(level.getDisplayedLevelId());
    }
}

} // namespace

void LevelEnd::describe(ComponentClass& c) {
    c.required("board", &LevelEnd::board_);
    c.required("panel", &LevelEnd::panel_);
    c.required("boosterPanel", &LevelEnd::boosterPanel_);
    c.required("settings", &LevelEnd::settings_);
    c.required("coins", &LevelEnd::coins_);
    c.required("skipButton", &LevelEnd::skipButton_);
    c.required("piggyBank", &LevelEnd::piggyBank_);
    c.optional("soundWin", &LevelEnd::soundWin_);
    c.optional("soundLose", &LevelEnd::soundLose_);
}

void LevelEnd::init(LevelScene& scene, std::shared_ptr<const LevelDescriptor> level,
                    std::shared_ptr<ShuffleMatch3Core> game) {
    scene_ = &scene;
    level_ = std::move(level);
    game_ = std::move(game);
    game_->signalWin.AddListener([this] { win(); });
    game_->signalLose.AddListener([this] { lose(false); });
    game_->signalLoseNoMoves.AddListener([this] { lose(true); });
    game_->aims.signalCollectedAllAimsCalculated.AddListener(
        bind(this, &LevelEnd::onAimsCollected));
    panel_->aims->onSlotMarkAsDone = [this] { showSkipButton(); };
    skipButton_->signalOnClick.AddListener(bind(this, &LevelEnd::onSkipClick));
    settings_->signalLeaveLevelClick.AddListener([this] { quit(); });
    EachSecond::Instance().signalOnPause.AddListener(bind(this, &LevelEnd::onPause));
}

void LevelEnd::onUpdate() {
    if (game_ && game_->gameRunner.bonus_score_added && isAnythingPressed()) {
        board_->hurry();
    }
}

void LevelEnd::onDestroy() {
    EachSecond::Instance().signalOnPause.RemoveListener(bind(this, &LevelEnd::onPause));
}

// The bonus may only bring what the board can still show.
void LevelEnd::onAimsCollected() {
    if (!std::exchange(areColoursAdded_, true)) {
        game_->gameRunner.addFruitColorsIfFew();
    }
}

// A won level, from the last aim to the next scene. "Skip" ends the celebration wherever it stands, also
// before it has begun: while the board still plays the move that has won.
Task<> LevelEnd::win() {
    if (!scene_->isActive() || std::exchange(isOver_, true)) {
        co_return;
    }
    scene_->blockUI();
    int level = level_->getDisplayedLevelId();
    if (level_->isMainLevel() && level <= 2) {
        FirstSession::logFirstSessionStep(level == 1 ? FirstSessionEvent::Level1_FinishAim
                                                     : FirstSessionEvent::Level2_FinishAim);
    }
    Task<> celebrating = celebrate();
    while (celebrating.isRunning() && !isSkipped_) {
        co_await nextFrame();
    }
    celebrating.end();
    if (scene_->isActive()) {
        leaveWon();
    }
}

// Whoever closes the window while his win is played or celebrated has won all the same.
void LevelEnd::onPause() {
    if (game_->game_status->areAimsCollected()) {
        isOver_ = isSkipped_ = true;
        leaveWon();
    }
}

// Whoever celebrates a won level gets his place here. All of it can be skipped, so what he brings must
// count without it.
Task<> LevelEnd::celebrate() {
    if (isSkipped_) {
        co_return;
    }
    SoundManager::playEffect(soundWin_);
    AwaitableCallback<> announced;
    AimLevelPopUp::createPopUp(*scene_, {level_, AimLevelPopUp::Mode::WinLevel}, announced);
    co_await announced;

    if (int coins = piggyCoins()) {
        AwaitableCallback<> saved;
        piggyBank_->show(coins, saved);
        co_await saved;
    }

    Task<> playing = nextRaise(game_->signalBonusScoreAdded);
    addBonusScore();
    co_await playing;
}

int LevelEnd::piggyCoins() const {
    return level_->isMainLevel() ? PiggyEventManager::Instance().getGeneratedPiggyCoinsForLevel()
                                 : 0;
}

// What is left of the moves becomes points.
void LevelEnd::addBonusScore() {
    settings_->object().setActive(false); // who fills the jar needs its place
    panel_->showLevelEndCoins(GameScene::NextDepth(), level_->getWinLevelAnimation(*panel_));
    game_->gameRunner.addBonusScore();
}

// The points are known as soon as the bonus has been worked out. Only the board still plays what brings
// them.
void LevelEnd::takeBonusAtOnce() {
    if (!game_->gameRunner.bonus_score_added) {
        addBonusScore();
    }
    GameStatus& status = *game_->game_status;
    status.setScoreToCalculatedScore(game_->calculateDetonation.calculatedScore);
    status.subtractMoves(status.moves());
    piggyBank_->object().setActive(false);
    board_->fadeInAndDestroyBasicAnimation([] {});
}

void LevelEnd::leaveWon() {
    if (std::exchange(isWinCounted_, true)) {
        return;
    }
    if (isSkipped_) {
        takeBonusAtOnce();
    }
    AnalyticsManager::Instance().logLevelWin(*level_);
    int score = game_->game_status->score();
    if (level_->isMainLevel()) {
        int level = level_->getDisplayedLevelId();
        coins_->enableAnimationMode(); // the next screen brings them
        LevelManager::Instance().setLevelScore(level, score, piggyCoins());
        LifeManager::Instance().endLevel();
        LifeManager::Instance().returnLife();
        if (TutorialManager::redirectOnLevelWin(level)) {
            return;
        }
    }
    level_->openNextSceneOnWin(*scene_, score);
}

Task<> LevelEnd::showSkipButton() {
    if (!game_->game_status->areAimsCollected() || std::exchange(isSkipOffered_, true)) {
        co_return;
    }
    // They are of no more use, and "Skip" takes their place.
    boosterPanel_->object().setActive(false);
    co_await seconds(1);
    Panel& panel = *skipButton_->object().findInParents<Panel>();
    panel.setDepth(GameScene::TopDepth()); // also above the pop-up that announces the win
    panel.object().setActive(true);
}

void LevelEnd::onSkipClick() {
    logInfo("[LevelSkip] Tap Here to skip click");
    skipButton_->object().setActive(false);
    isSkipped_ = true;
    win();
}

Task<> LevelEnd::lose(bool isBoardDead) {
    if (!scene_->isActive() || std::exchange(isOver_, true)) {
        co_return;
    }
    scene_->blockUI();
    SoundManager::playEffect(soundLose_);
    AwaitableCallback<bool> answered;
    if (level_->isWorthWinning()) {
        scene_->route<MoreMovesRoute>().startMoreMovesRoute(level_, game_, isBoardDead, answered);
    } else {
        answered.CallCallback(false);
    }
    if (co_await answered) {
        isOver_ = false;
        scene_->unblockUI();
        co_return;
    }
    Task<> leaving = takeLeave(isBoardDead ? LifeLostPopUp::Mode::NoMovePossible
                                           : LifeLostPopUp::Mode::OutOfMoves);
    co_await leaving;
    logLoss(*level_, AnalyticsManager::LoseType::NoMoves);
    level_->openNextSceneOnLose(*scene_);
}

Task<> LevelEnd::quit() {
    settings_->hideSettingsPanel();
    if (game_->gameRunner.isGameEnd()) {
        co_return; // the move that is still played has decided the level
    }
    Task<bool> asking =
        LeaveLevelPopUp::createPopUp(*scene_, level_->getLivesAfterLoss(), !level_->isMainLevel());
    if (!co_await asking || std::exchange(isOver_, true)) {
        co_return;
    }
    scene_->blockUI();
    SoundManager::playEffect(soundLose_);
    game_->input.stopTrackingTouch();
    Task<> leaving = takeLeave(LifeLostPopUp::Mode::SeeYou);
    co_await leaving;
    logLoss(*level_, AnalyticsManager::LoseType::Quit);
    level_->openNextSceneOnQuit(*scene_);
}

Task<> LevelEnd::takeLeave(LifeLostPopUp::Mode mode) {
    std::optional<int> livesLeft = level_->getLivesAfterLoss();
    LifeManager::Instance().endLevel();
    return LifeLostPopUp::show(*scene_, {mode, livesLeft});
}

} // namespace game
