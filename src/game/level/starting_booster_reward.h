#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/level/starting_booster_reward_manager.h"
#include "game/scenes/widgets/state_layout.h"

#include <vector>

namespace game {

class BackwardTimer;
class BoosterFlyAnimation;

// Offers the free starting booster, or tells when there will be one. It stands beside the pop-up, or below it
// in an upright window; where neither has room, in a row with those that the player has.
class StartingBoosterReward final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void onWake() override;
    void onStart() override;
    void onLateUpdate() override;
    void findRoom();
    void update();
    void onClick();
    void fly(Booster booster);

    Ref<GGButton> button_;
    Ref<BackwardTimer> backwardTimer_;
    StateLayoutOf<StartingBoosterState> stateLayout_;
    Ref<SpriteWidget> available_;
    Ref<SpriteWidget> timer_;
    // The buttons of the line and bomb, the rainbow piece, and the moves.
    std::vector<Ref<Object>> flyDestinations_;
    Ref<BoosterFlyAnimation> boosterFlyAnimation_;
    Vec3 placeBeside_;
    Vec2 fittedTo_;
};

} // namespace game
