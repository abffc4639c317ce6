#pragma once

#include "engine/sound/sound_clip.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>

namespace engine {
class ProgressBar;
}

namespace game {

// One of the two goals of a piggy bank: when it can be bought, and when it is full.
class PiggyEventGoal final : public Component {
public:
    enum class EventGoalState { ToAchieve = 1, Achieved };

    static void describe(ComponentClass& c);

    // It celebrates when it is reached before the player's eyes.
    void show(bool isAchieved);

private:
    StateLayoutOf<EventGoalState> eventGoalStateLayout_;
    std::shared_ptr<const SoundClip> soundAchieved_;
    std::optional<bool> isAchieved_;
};

// How full the piggy bank is.
class PiggyEventBar final : public Component {
public:
    static void describe(ComponentClass& c);

    void show(int coins);

private:
    Ref<ProgressBar> progressRunner_;
    Ref<PiggyEventGoal> minGoal_;
    Ref<PiggyEventGoal> maxGoal_;
};

} // namespace game
