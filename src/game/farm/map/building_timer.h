#pragma once

#include "engine/objects/component.h"
#include "game/farm/fwd.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

class BackwardTimer;
struct TimerInfo;

// Stands over what is being built. It tells how long that still takes, and then hops until somebody
// comes.
class BuildingTimer final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class Mode { Running, Done };

    void init(const TimerInfo& info);
    void hideTimer();

private:
    void onWake() override;
    void onPress();

    const SerTask* task_ = nullptr; // of the task book, which stays
    StateLayoutOf<Mode> stateLayout_;
    Ref<SpriteWidget> icon_;
    Ref<BackwardTimer> timer_;
};

} // namespace game
