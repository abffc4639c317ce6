#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// A label that follows the player's stars.
class StarsQuantityAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

    // While stars fly, it shows what has landed, not what the player has. Calls are counted: each first
    // one needs its second.
    void enableAnimationMode();
    void disableAnimationMode();
    void addCount(int count) { show(starsCount_ + count); }
    void substractCount(int count) { show(starsCount_ - count); }

private:
    void onEnable() override;
    void onDisable() override;
    void updateCount(int count);
    void show(int count);

    Ref<Label> starsLabel_;
    int animationModeRequests_ = 0;
    int starsCount_ = 0;
};

} // namespace game
