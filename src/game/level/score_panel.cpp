/*
 * Keeps the numbers beside the board in step with GameStatus and changes the panel over to the
 * score at the end. Signals from the status lead to updateMoves and updateScore; moves that go
 * down are shown at once, while added ones are counted up by the coroutine welcomeMoves.
 * shownMoves_ holds what the player sees, which may lag behind the status while areMovesArriving_
 * is set. At the end showLevelEndCoins clears the panel and starts an animation, whose signal then
 * leads to showScore.
 */
#include "game/level/score_panel.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "framework/tweens/tween_manager.h"
#include "game/level/booster_panel.h"
#include "game/level/score_aims.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/scenes/widgets/girl_end_level.h"
#include "match3/board/core/game_status.h"

#include <utility>

namespace game {

void ScorePanel::describe(ComponentClass& c) {
    c.required("labelLevelId", &ScorePanel::labelLevelId_);
    c.required("labelMoves", &ScorePanel::labelMoves_);
    c.required("movesCaption", &ScorePanel::movesCaption_);
    c.required("arrivingMoves", &ScorePanel::arrivingMoves_);
    c.required("aims", &ScorePanel::aims);
    c.required("plus5", &ScorePanel::plus5_);
    c.required("labelScore", &ScorePanel::labelScore);
    c.required("coinsSprite", &ScorePanel::coinsSprite_);
    c.required("backPanel", &ScorePanel::backPanel_);
    c.required("girlEndLevel", &ScorePanel::girlEndLevel);
    c.required("grandpaEndLevel", &ScorePanel::grandpaEndLevel);
    // These two may be missing, so they are tested before each use; the required ones are used
    // without a test.
    c.optional("boosterPanel", &ScorePanel::boosterPanel);
    c.optional("boosterPlusIcon", &ScorePanel::boosterPlusIcon_);
    c.required("duringPlay", &ScorePanel::duringPlay_);
    c.required("basicScoreAdded", &ScorePanel::basicScoreAdded_);
    c.required("soundBossNoDamage", &ScorePanel::soundBossNoDamage);
    c.required("soundBossDamage", &ScorePanel::soundBossDamage);
    c.required("soundBossFullDamage", &ScorePanel::soundBossFullDamage);
}

void ScorePanel::init(std::shared_ptr<GameStatus> status, int displayedLevelId) {
    game_status_ = std::move(status);
    labelLevelId_->setText(
        Translation::_("Level {count}", {{"count", std::to_string(displayedLevelId)}}));
    game_status_->signalMovesChanged.AddListener(bind(this, &ScorePanel::updateMoves));
    game_status_->signalScoreChanged.AddListener(bind(this, &ScorePanel::updateScore));
    // shownMoves_ is still empty on the first call, so the starting number appears at once and
    // isn't welcomed as a gain.
    updateMoves();
    updateScore();
    aims->init(game_status_, *this);
    plus5_->object().setActive(false);
    backPanel_->object().setActive(false);
    labelScore->object().setActive(false);
    coinsSprite_->object().setActive(false);
}

void ScorePanel::updateMoves() {
    // welcomeMoves reads the status itself and calls back here when it has finished, so a change
    // that comes meanwhile isn't lost. This also keeps a second count from starting beside the
    // first.
    if (areMovesArriving_) {
        return;
    }
    int moves = game_status_->moves();
    if (shownMoves_ && moves > *shownMoves_) {
        welcomeMoves();
    } else {
        showMoves(moves);
    }
}

void ScorePanel::showMoves(int moves) {
    shownMoves_ = moves;
    labelMoves_->setText(std::to_string(moves));
    movesCaption_->setText(Translation::_(moves == 1 ? "move" : "moves"));
}

// New moves fly from the middle of the screen to the others, which are counted up then.
Task<> ScorePanel::welcomeMoves() {
    constexpr int movesOfPicture = 5;
    areMovesArriving_ = true;
    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    // The picture flies only if exactly five have come, say from 12 to 17. Any other gain goes
    // straight to the counting.
    if (game_status_->moves() - *shownMoves_ == movesOfPicture) {
        Ref<UTweenable> flying = &arrivingMoves_->object().findOrAdd<UTweenable>();
        Object& panel = *arrivingMoves_->object().parent();
        arrivingMoves_->object().setActive(true);
        // Set anew each time, since the last flight left the picture small and at the label.
        flying->setPosition(panel.pointToLocal({}).xy());
        flying->setScale({0, 0});
        Vec2 target = panel.pointToLocal(labelMoves_->object().worldPosition()).xy();
        // Growing, resting and shrinking take 0.4 + 0.2 + 0.5 = 1.1 seconds. The flight below
        // waits 0.6 and takes 0.5, so both end just as the wait of 1.1 is over; a change to one
        // needs the others changed too.
        tween.runAction(flying, Ease(Easing::EaseOutBack(), ScaleTo(0.4f, 1.5f))
                                    ->then(DelayTime(0.2f))
                                    ->then(ScaleTo(0.5f, 0.6f)));
        tween.runAction(flying,
                        DelayTime(0.6f)->then(Ease(Easing::EaseIn(), MoveTo(0.5f, target))));
        co_await seconds(1.1);
        arrivingMoves_->object().setActive(false);
    }
    Ref<UTweenable> number = &labelMoves_->object().findOrAdd<UTweenable>();
    // The status is read again at each step. If a move is used while the number climbs from 12 to
    // 17, it stops at 16.
    while (*shownMoves_ < game_status_->moves()) {
        showMoves(*shownMoves_ + 1);
        // A pulse lasts 0.15 seconds but the next step comes after 0.12, so the old one is still
        // running and would pull at the same scale.
        tween.stopAllActions(number);
        tween.runAction(number, ScaleTo(0.05f, 1.25f)->then(ScaleTo(0.1f, 1)));
        co_await seconds(0.12);
    }
    // Has to be cleared first, or updateMoves would return at once.
    areMovesArriving_ = false;
    updateMoves(); // some may have been used meanwhile
}

// Goes on while the label is hidden, so the text is already up to date when showScore reveals it.
void ScorePanel::updateScore() {
    labelScore->setText(NumbersFormat::formatLongNumber(game_status_->score()));
}

void ScorePanel::addAdditionalMovesLabel() { plus5_->object().setActive(true); }

void ScorePanel::hideBoosterPlusIcon() {
    if (boosterPlusIcon_) {
        boosterPlusIcon_->object().setActive(false);
    }
}

void ScorePanel::showLevelEndCoins(int depth, GirlEndLevel& animation) {
    aims->hideAll();
    hideBoosterPlusIcon();
    duringPlay_->object().setActive(false);
    if (boosterPanel) {
        boosterPanel->object().setActive(false);
    }
    backPanel_->setDepth(depth);
    backPanel_->object().setActive(true);
    animation.object().setActive(true);
    // Connected before the animation starts, so that its end can't be missed, and only for one
    // time, so that showing the jar again doesn't add a second showScore.
    animation.signalStartAnimationEnded.AddOnce(bind(this, &ScorePanel::showScore));
    animation.showJarAnimation();
}

void ScorePanel::showScore() {
    labelScore->object().setActive(true);
    coinsSprite_->object().setActive(true);
    SoundManager::playEffect(basicScoreAdded_);
    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    // The coins swell and settle in 0.6 seconds, the number more slowly in 0.8.
    tween.runAction(&coinsSprite_->object().findOrAdd<UTweenable>(),
                    ScaleTo(0.3f, 1.2f)->then(ScaleTo(0.3f, 1)));
    tween.runAction(&labelScore->object().findOrAdd<UTweenable>(),
                    Ease(Easing::EaseOut(), ScaleTo(0.4f, 1.2f))
                        ->then(Ease(Easing::EaseOut(), ScaleTo(0.4f, 1))));
}

} // namespace game
