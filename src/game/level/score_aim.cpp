#include "game/level/score_aim.h"

#include "engine/animation/clip_view.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/log.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/global_icon_storage.h"
#include "game/level/score_aims.h"
#include "game/level/score_panel.h"
#include "match3/board/core/game_status.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

void ScoreAim::describe(ComponentClass& c) {
    c.optional("labelQuantity", &ScoreAim::labelQuantity_);
    c.required("heroSprite", &ScoreAim::heroSprite_);
    c.optional("taskIconSprite", &ScoreAim::taskIconSprite_);
    c.required("animator", &ScoreAim::animator_);
    c.required("tween", &ScoreAim::tween_);
    c.required("soundAimDone", &ScoreAim::soundAimDone_);
    c.required("soundAimAppear", &ScoreAim::soundAimAppear_);
}

void ScoreAim::init(std::shared_ptr<GameStatus> status, const AimPart& task, bool isBoss,
                    ScoreAims& parent) {
    gameStatus_ = std::move(status);
    task_ = &task;
    is_bossmode_ = isBoss;
    parent_ = &parent;
    const AimList& aims = *gameStatus_->tasks;
    guest_ = (isBoss ? aims.helperTextureId : task.helperTextureId).value_or("");
    gameStatus_->signalTaskChanged.AddListener(bind(this, &ScoreAim::onTaskChanged));
    parent.panel().signalOnMoveEnd.AddListener(bind(this, &ScoreAim::onMoveEnd));
    showGuest();
    if (isBoss) {
        multitask_total_score_ = aims.totalScore;
        updateProgressBar();
    } else {
        setRemaining(task.remaining);
        taskIconSprite_->setSprite(
            GlobalIconStorage::Instance().aimIcons.getIcon(task.getIconName()));
    }
}

void ScoreAim::onDisable() {
    if (gameStatus_) {
        gameStatus_->signalTaskChanged.RemoveListener(bind(this, &ScoreAim::onTaskChanged));
    }
    if (parent_) {
        parent_->panel().signalOnMoveEnd.RemoveListener(bind(this, &ScoreAim::onMoveEnd));
    }
}

// --- The guest ---

void ScoreAim::showGuest() {
    heroSprite_->setSprite(GlobalIconStorage::Instance().heroIcons.getIcon(guest_));
    playGuest("idle", true, {});
}

// Guests who can move take the place of their picture.
bool ScoreAim::playGuest(const std::string& clip, bool looped, CallbackVoid ended) {
    const AnimationStorage& animations = GlobalIconStorage::Instance().heroesLevelAnimations;
    auto found = animations.find(guest_ + "-" + clip);
    if (found == animations.end()) {
        return false;
    }
    Object& place = heroSprite_->object();
    ClipWidget* guest = place.find<ClipWidget>();
    if (!guest) {
        guest = &place.add<ClipWidget>();
        guest->setDepth(heroSprite_->depth());
        guest->setSize(heroSprite_->width(), heroSprite_->height());
        heroSprite_->setEnabled(false);
    }
    guest->setClip(found->second);
    if (looped) {
        guest->playLooped();
    } else {
        guest->playOnce(std::move(ended));
    }
    return true;
}

void ScoreAim::setGuestScale(float scale) {
    heroSprite_->object().parent()->setLocalScale({scale, scale, 1});
}

Vec3 ScoreAim::getAimPosition() const {
    return (is_bossmode_ || !taskIconSprite_ ? object() : taskIconSprite_->object())
        .worldPosition();
}

// --- What is missing ---

void ScoreAim::onTaskChanged(int partId, int change) {
    if (is_bossmode_) {
        onBossDamage(change);
    } else if (partId == task_->partId) {
        setRemaining(remaining_ + change);
    }
}

void ScoreAim::setRemaining(int count) {
    if (count < 1 && !marked_as_done_) {
        marked_as_done_ = true;
        markAsDone();
    } else if (count > 0 && marked_as_done_) {
        marked_as_done_ = false;
        if (!hide_started_) {
            animator_->play("AimPart_Arrive");
        }
    }
    count = std::max(0, count);
    if (std::exchange(remaining_, count) != count) {
        labelQuantity_->setText(std::to_string(count));
    }
}

void ScoreAim::synchonizeAimScores() {
    if (!is_bossmode_ && remaining_ != task_->remaining) {
        logWarning(fmt::format("Sync aims rem={} real={}", remaining_, task_->remaining));
        setRemaining(task_->remaining);
    }
}

void ScoreAim::markAsDone() {
    if (!hide_started_) {
        animator_->play("AimPart_Done");
        SoundManager::playEffectOnce(soundAimDone_, 200);
        signalMarkAsDone.Invoke();
    }
}

// --- The boss ---

void ScoreAim::onBossDamage(int damage) {
    multitask_collected_score_ += damage;
    damageDuringMove_ = true;
    updateProgressBar();
    if (fullDamagePlayed_ || multitask_collected_score_ < multitask_total_score_) {
        hitAnimation();
    } else {
        fullDamagePlayed_ = true;
        SoundManager::playEffectOnce(parent_->panel().soundBossFullDamage, 500);
        signalMarkAsDone.Invoke();
    }
}

void ScoreAim::onMoveEnd() {
    if (is_bossmode_ && !std::exchange(damageDuringMove_, false)) {
        SoundManager::playEffectOnce(parent_->panel().soundBossNoDamage, 300);
    }
}

void ScoreAim::hitAnimation() {
    if (hide_started_) {
        return;
    }
    static const int hit = Animator::hash("AimPart_Hit");
    if (animator_->currentState() != hit) {
        animator_->play(hit);
    }
    SoundManager::playEffectOnce(parent_->panel().soundBossDamage, 500);
}

// A boss that nothing can hurt has no health.
void ScoreAim::updateProgressBar() const {
    float lost = multitask_total_score_ > 0 ? static_cast<float>(multitask_collected_score_) * 100 /
                                                  static_cast<float>(multitask_total_score_)
                                            : 100;
    parent_->setBossProgress(100 - std::min(lost, 100.0f));
}

// --- The end ---

void ScoreAim::hide() {
    if (!playGuest("win", false, bind(this, &ScoreAim::playHideAnimation))) {
        playHideAnimation();
    }
}

void ScoreAim::playHideAnimation() {
    if (std::exchange(hide_started_, true)) {
        return;
    }
    animator_->play("AimPart_Hide");
    tween_->runAction(&heroSprite_->object().findOrAdd<UTweenable>(), ScaleTo(0.3f, 0));
    SoundManager::playEffectOnce(soundAimAppear_, 100);
}

void AimPartDestroyOnEnd::describe(ComponentClass& c) {
    StateBehaviour::describe(c);
    c.required("parent", &AimPartDestroyOnEnd::parent_);
}

void AimPartDestroyOnEnd::onStateExit(Animator&) {
    if (parent_) {
        parent_->object().destroy();
    }
}

} // namespace game
