#pragma once

#include "game/scenes/widgets/state_layout.h"

#include <cstdint>

namespace game {

class BackwardTimer;

// Offers a video for coins in the coin shop: one every so often, and the time to the next one.
class RewardedVideoComponent final : public Component {
public:
    enum class RewardedVideoState { Available = 1, NotAvailable, Wait };

    static void describe(ComponentClass& c);

    // When the next free video comes. Not later than 0 when none is planned.
    static std::int64_t nextVideoTime();

private:
    void onEnable() override;
    void onDisable() override;
    void setState();
    static RewardedVideoState currentState();

    StateLayoutOf<RewardedVideoState> rewardedVideoState_;
    Ref<BackwardTimer> timer_;
};

} // namespace game
