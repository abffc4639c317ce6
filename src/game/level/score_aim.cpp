/*
 * Shows one aim, or the boss, with a guest who eats what arrives, and keeps it in step with the
 * game. init subscribes to the game's signals; a change then goes to setRemaining and eat, or for
 * a boss to onBossDamage and the health bar. setBox lays out every part from one rectangle, and
 * moveTo calls it step by step on the way to a new one. hide lets the guest play his farewell, and
 * once playHideAnimation has set hide_started_, hops, hits and moves are ignored.
 */
#include "game/level/score_aim.h"

#include "engine/animation/clip_view.h"
#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/log.h"
#include "engine/values/smooth.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/interpolate.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/global_icon_storage.h"
#include "game/level/score_aims.h"
#include "game/level/score_panel.h"
#include "game/scenes/widgets/upright_place.h"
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
    c.required("soundEat", &ScoreAim::soundEat_);
    c.required("box", &ScoreAim::box_);
    c.required("card", &ScoreAim::card_);
    c.required("tick", &ScoreAim::tick_);
}

void ScoreAim::init(std::shared_ptr<GameStatus> status, const AimPart& task, int remaining,
                    bool isBoss, ScoreAims& parent) {
    gameStatus_ = std::move(status);
    // Kept by address, like the parent, so both have to live as long as this aim uses them.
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
        // A boss may come in already hurt: with a total of 50 and 20 remaining, 30 are collected
        // and the bar stands at 40.
        multitask_collected_score_ = aims.totalScore - remaining;
        updateProgressBar();
    } else {
        // Stays as it is while remaining_ falls; eat measures progress against it.
        wanted_ = remaining;
        setRemaining(remaining);
        taskIconSprite_->setSprite(
            GlobalIconStorage::Instance().aimIcons.getIcon(task.getIconName()));
    }
}

// The bindings have to name the same object and methods as in init to take those listeners off.
// Without a former init both pointers are empty and there is nothing to remove.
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
    // The result doesn't matter: without an idle clip the picture set above stays.
    playGuest("idle", true, {});
}

// Guests who can move take the place of their picture.
bool ScoreAim::playGuest(const std::string& clip, bool looped, CallbackVoid ended) {
    const AnimationStorage& animations = GlobalIconStorage::Instance().heroesLevelAnimations;
    auto found = animations.find(guest_ + "-" + clip);
    // ended isn't called in this case, so a caller who waits for it has to go on by himself, as
    // hide does.
    if (found == animations.end()) {
        return false;
    }
    Object& place = heroSprite_->object();
    ClipWidget* guest = place.find<ClipWidget>();
    // Made for the first clip and used again for later ones. The picture is switched off but not
    // removed, as its object still carries the guest's place and tweens.
    if (!guest) {
        guest = &place.add<ClipWidget>();
        guest->setDepth(heroSprite_->depth());
        guest->setSize(heroSprite_->width(), heroSprite_->height());
        heroSprite_->setEnabled(false);
    }
    guest->setClip(found->second);
    if (looped) {
        // A loop has no end, so ended is dropped.
        guest->playLooped();
    } else {
        guest->playOnce(std::move(ended));
    }
    return true;
}

// A bite and a hop for what has arrived. The nearer he is to having all of it, the livelier he gets.
void ScoreAim::eat() {
    if (hide_started_) {
        return;
    }
    // onTaskChanged has lowered remaining_ before this: 5 left of 20 gives 0.75. The max keeps a
    // wanted_ of 0 from dividing by zero.
    float eaten = 1 - static_cast<float>(remaining_) / static_cast<float>(std::max(wanted_, 1));
    Ref<UTweenable> guest = &heroSprite_->object().findOrAdd<UTweenable>();
    // A hop cut short leaves him in the air, so he is put back before the next one; otherwise
    // quick bites would carry him off.
    tween_->stopAllActions(guest);
    guest->setPosition(guestPlace_);
    // Squeeze and hop run side by side and both take 0.26 seconds.
    tween_->runAction(guest, ScaleTo(0.06f, {1.07f, 0.9f})
                                 ->then(ScaleTo(0.08f, {0.95f, 1.08f}))
                                 ->then(ScaleTo(0.12f, 1)));
    // With 0.75 eaten and a box 200 wide, he rises 0.0675 * 200 = 13.5.
    Vec2 top = guestPlace_ + Vec2{0, (0.03f + 0.05f * eaten) * static_cast<float>(box_->width())};
    tween_->runAction(guest, DelayTime(0.06f)
                                 ->then(Ease(Easing::EaseOut(), MoveTo(0.1f, top)))
                                 ->then(Ease(Easing::EaseIn(), MoveTo(0.1f, guestPlace_))));
    if (auto* clip = heroSprite_->object().find<ClipWidget>()) {
        clip->speed = 1 + eaten;
    }
    SoundManager::playEffectOnce(soundEat_, 120);
}

// A wide box has the guest beside what he wants, a high one above it. His paws hang over an edge.
void ScoreAim::setBox(const Box& box) {
    constexpr float figure = 0.832f; // its height for its width
    constexpr float paws = 0.268f;   // how far they are below its middle
    constexpr float margin = 8;
    // Places are counted from the box's lower corner, but children are placed from its middle, so
    // half the size is taken off. The depth is kept.
    auto put = [&](Widget& widget, Vec2 fromCorner, Vec2 size) {
        Object& object = widget.object();
        object.setLocalPosition({fromCorner - box.size() / 2, object.localPosition().z});
        animator_->moveRest(object);
        widget.setSize(static_cast<int>(size.x), static_cast<int>(size.y));
    };
    shownBox_ = box;
    Object& place = object();
    place.setLocalPosition({box.centre(), place.localPosition().z});
    Vec2 size = box.size();
    put(*box_, size / 2, size);

    // From 0 for a wide one to 1: on its way from one to the other a box is nearly square.
    float high = std::clamp((size.y / size.x - 0.9f) / 0.3f, 0.0f, 1.0f);
    // A height of 0.9 widths or less gives high 0, 1.2 widths or more gives 1, and 1.05 gives 0.5.
    // Blending the two layouts by it keeps the parts from jumping while a box changes its shape.
    auto choose = [high](auto ifWide, auto ifHigh) { return interpolate(ifWide, ifHigh, high); };
    Vec2 card{size.x - 2 * margin, size.y * 0.39f};
    float guest = choose(std::min(272.0f, size.y * 1.32f), size.x * 1.02f);
    Vec2 edge = choose(Vec2{124, 5}, Vec2{size.x / 2, margin + card.y - 6});
    float icon = choose(std::min(136.0f, size.y * 0.62f), card.y * 0.7f);
    // In an upright window boxes are low, and the numbers would be small.
    float letters = isWindowUpright() ? choose(std::min(100.0f, size.y * 0.41f), card.x * 0.36f)
                                      : choose(std::min(76.0f, size.y * 0.36f), card.x * 0.31f);
    Vec2 iconPlace = choose(Vec2{size.x - 84, size.y * 0.63f},
                            Vec2{margin + card.x * 0.3f, margin + card.y * 0.45f});
    Vec2 amountPlace = choose(Vec2{iconPlace.x, iconPlace.y - icon * 0.5f - letters * 0.32f},
                              Vec2{margin + card.x * 0.71f, iconPlace.y});
    // The card grows with high from nothing, and is off while the box is wide.
    card_->object().setActive(high > 0);
    put(*card_, {size.x / 2, margin + card.y / 2}, card * high);
    // His middle is raised by the paws' share so that they rest on the edge: a guest 272 wide is
    // 226 high and stands about 73 above it.
    put(*heroSprite_, edge + Vec2{0, guest * paws}, {guest, guest * figure});
    put(*taskIconSprite_, iconPlace, {icon, icon});
    put(*labelQuantity_, amountPlace, {choose(160.0f, card.x * 0.54f), letters + 4});
    put(*tick_, amountPlace, {letters, letters});
    labelQuantity_->setFontSize(static_cast<int>(letters));
    // Letters of 76 get an outline of 6; small ones keep at least 5.
    labelQuantity_->setOutline(std::max(5, static_cast<int>(letters * 0.09f)));
    // Taken after he has been put in place, since eat starts and ends each hop here.
    guestPlace_ = heroSprite_->object().localPosition().xy();
}

// Goes one frame's step, so it has to be called each frame until the box is reached.
void ScoreAim::moveTo(const Box& box) {
    constexpr float duration = 0.3f;
    constexpr float near = 0.5f;
    if (box == shownBox_ || hide_started_) {
        return;
    }
    Ref<UTweenable> guest = &heroSprite_->object().findOrAdd<UTweenable>();
    tween_->stopAllActions(guest); // a hop would end where he was
    guest->setScale({1, 1});
    // Smoothing comes ever closer without having to arrive. Within half a unit the target itself
    // is taken, so that the comparison above can become true and the work ends.
    auto follow = [](Vec2 corner, Vec2 target, Vec2& velocity) {
        Vec2 next = followSmoothly(corner, target, velocity, duration, gameClock().frameTime());
        return (target - next).length() < near ? target : next;
    };
    // The two corners move with velocities of their own, which changes place and size together.
    Vec2 lower = follow(shownBox_.at({0, 0}), box.at({0, 0}), cornerVelocities_[0]);
    Vec2 upper = follow(shownBox_.at({1, 1}), box.at({1, 1}), cornerVelocities_[1]);
    setBox({lower.x, lower.y, upper.x, upper.y});
}

Vec3 ScoreAim::getAimPosition() const {
    // What flies to a boss, or to an aim without an icon, heads for the whole aim.
    return (is_bossmode_ || !taskIconSprite_ ? object() : taskIconSprite_->object())
        .worldPosition();
}

// --- What is missing ---

void ScoreAim::onTaskChanged(int partId, int change) {
    // The signs differ: for a boss a positive change is damage, whichever part it hit, while for a
    // single aim a negative one means that something was collected. A count that grows isn't
    // eaten.
    if (is_bossmode_) {
        onBossDamage(change);
    } else if (partId == task_->partId) {
        setRemaining(remaining_ + change);
        if (change < 0) {
            eat();
        }
    }
}

void ScoreAim::setRemaining(int count) {
    // The flag lets the ending play once, however often the count comes in below 1. If the count
    // rises again, the aim arrives anew and can be finished again.
    if (count < 1 && !marked_as_done_) {
        marked_as_done_ = true;
        markAsDone();
    } else if (count > 0 && marked_as_done_) {
        marked_as_done_ = false;
        if (!hide_started_) {
            animator_->play("AimPart_Arrive");
        }
    }
    // Cut off after the checks above: 2 left and a change of -3 gives -1, which counts as done and
    // reads 0.
    count = std::max(0, count);
    if (std::exchange(remaining_, count) != count) {
        labelQuantity_->setText(std::to_string(count));
    }
}

// Takes over the game's count where the shown one has drifted from it. The guest doesn't eat for
// such a correction.
void ScoreAim::synchonizeAimScores() {
    if (!is_bossmode_ && remaining_ != task_->remaining) {
        logWarning(fmt::format("Sync aims rem={} real={}", remaining_, task_->remaining));
        setRemaining(task_->remaining);
    }
}

void ScoreAim::markAsDone() {
    // An aim on its way out sends no signal and plays nothing.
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
    // The full blow plays once. With 45 of 50 collected, a damage of 8 makes 53 and sends the
    // signal; further damage is an ordinary hit.
    if (fullDamagePlayed_ || multitask_collected_score_ < multitask_total_score_) {
        hitAnimation();
    } else {
        fullDamagePlayed_ = true;
        SoundManager::playEffectOnce(parent_->panel().soundBossFullDamage, 500);
        signalMarkAsDone.Invoke();
    }
}

void ScoreAim::onMoveEnd() {
    // Reads the flag and clears it for the next move in one step. The sound is for a move that did
    // the boss no damage.
    if (is_bossmode_ && !std::exchange(damageDuringMove_, false)) {
        SoundManager::playEffectOnce(parent_->panel().soundBossNoDamage, 300);
    }
}

void ScoreAim::hitAnimation() {
    if (hide_started_) {
        return;
    }
    static const int hit = Animator::hash("AimPart_Hit");
    // A hit still playing isn't started again by the next one.
    if (animator_->currentState() != hit) {
        animator_->play(hit);
    }
    SoundManager::playEffectOnce(parent_->panel().soundBossDamage, 500);
}

// A boss that nothing can hurt has no health.
void ScoreAim::updateProgressBar() const {
    // 30 of 50 is 60 lost and leaves the bar at 40. Damage beyond the total is cut to 100, so the
    // bar doesn't go below 0.
    float lost = multitask_total_score_ > 0 ? static_cast<float>(multitask_collected_score_) * 100 /
                                                  static_cast<float>(multitask_total_score_)
                                            : 100;
    parent_->setBossProgress(100 - std::min(lost, 100.0f));
}

// --- The end ---

void ScoreAim::hide() {
    // Set at once, while hide_started_ waits for the end of the win clip. Until then bites and
    // hits still show.
    isLeaving_ = true;
    if (!playGuest("win", false, bind(this, &ScoreAim::playHideAnimation))) {
        playHideAnimation();
    }
}

void ScoreAim::playHideAnimation() {
    // The end of the clip and a repeated hide can both lead here; the first one goes through.
    if (std::exchange(hide_started_, true)) {
        return;
    }
    animator_->play("AimPart_Hide");
    // A hop still running would scale him back to 1 against the shrinking below.
    tween_->stopAllActions(heroSprite_->object().find<UTweenable>());
    tween_->runAction(&heroSprite_->object().findOrAdd<UTweenable>(), ScaleTo(0.3f, 0));
    SoundManager::playEffectOnce(soundAimAppear_, 100);
}

void AimPartDestroyOnEnd::describe(ComponentClass& c) {
    StateBehaviour::describe(c);
    c.required("parent", &AimPartDestroyOnEnd::parent_);
}

// Takes the whole aim away when its state is left, so it belongs on a state that ends with the
// aim's departure.
void AimPartDestroyOnEnd::onStateExit(Animator&) {
    if (parent_) {
        parent_->object().destroy();
    }
}

} // namespace game
