#pragma once

#include "engine/animation/animator.h"
#include "engine/sound/sound_clip.h"
#include "engine/values/box.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"
#include "match3/board/level/aims.h"

#include <memory>
#include <string>

namespace game {

class ScoreAims;

// One aim on the panel: the guest who wants something, what it is, and how much is missing. It comes
// when the board shows the aim, tells when that is done, and goes when the board hides it.
//
// In a boss level there is one for all aims. Its guest is driven away by whatever is collected.
class ScoreAim final : public Component {
public:
    static void describe(ComponentClass& c);

    void init(std::shared_ptr<GameStatus> status, const AimPart& task, int remaining, bool isBoss,
              ScoreAims& parent);

    SignalVoid signalMarkAsDone;

    // The guest enjoys it, if he can, and everything shrinks away.
    void hide();
    bool isLeaving() const { return isLeaving_; }
    // Corrects the number if it has lost touch with the board's.
    void synchonizeAimScores();
    Vec3 getAimPosition() const;
    // Its place among the others, from their middle. Later it moves there, as long as it is told to.
    void setBox(const Box& box);
    void moveTo(const Box& box);

private:
    friend class AimPartDestroyOnEnd;

    void onDisable() override;
    void showGuest();
    bool playGuest(const std::string& clip, bool looped, CallbackVoid ended);
    void eat();
    void onTaskChanged(int partId, int change);
    void onMoveEnd();
    void onBossDamage(int damage);
    void setRemaining(int count);
    void markAsDone();
    void hitAnimation();
    void playHideAnimation();
    void updateProgressBar() const;

    Ref<Label> labelQuantity_;
    Ref<SpriteWidget> heroSprite_;
    Ref<SpriteWidget> taskIconSprite_;
    Ref<SpriteWidget> box_;
    Ref<SpriteWidget> card_;
    Ref<SpriteWidget> tick_;
    Ref<Animator> animator_;
    Ref<UTweenManager> tween_;
    std::shared_ptr<const SoundClip> soundAimDone_;
    std::shared_ptr<const SoundClip> soundAimAppear_;
    std::shared_ptr<const SoundClip> soundEat_;

    std::shared_ptr<GameStatus> gameStatus_;
    Shared<const AimPart> task_;
    Ref<ScoreAims> parent_;
    std::string guest_;
    int remaining_ = -1;
    int wanted_ = 0;
    Vec2 guestPlace_;
    Box shownBox_;
    Vec2 cornerVelocities_[2];
    int multitask_total_score_ = 0;
    int multitask_collected_score_ = 0;
    bool is_bossmode_ = false;
    bool marked_as_done_ = false;
    bool isLeaving_ = false;
    bool hide_started_ = false;
    bool damageDuringMove_ = false;
    bool fullDamagePlayed_ = false;
};

// The aim goes when its last movement has ended.
class AimPartDestroyOnEnd final : public StateBehaviour {
public:
    static void describe(ComponentClass& c);

private:
    void onStateExit(Animator&) override;

    Ref<ScoreAim> parent_;
};

} // namespace game
