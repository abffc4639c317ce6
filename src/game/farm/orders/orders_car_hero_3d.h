#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "framework/signals/callbacks.h"
#include "game/farm/fwd.h"
#include "game/farm/people/hero_3d.h"
#include "game/farm/player_builder.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>
#include <optional>

namespace game {

class EntranceGateBuilding;

// The delivery car. It waits beside the road, takes what was ordered out of the farm, and brings the
// reward back.
class OrdersCarHero3D final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class InCar { Nothing, Crystals, CrystalsSaw, CrystalsBrick, CrystalsBucket, Box };
    static InCar loadOf(const std::optional<PlayerOrderReward>& reward);

    // The farm's car, parked; null on a map without its road or its fence.
    static OrdersCarHero3D* create(WorldRenderer& map);

    bool isInParking() const { return isInParking_; }
    // Also while it is on its way: what has been taken by then doesn't come home again.
    void showRewardOnTheCar(const std::optional<PlayerOrderReward>& reward);
    // The callback comes once, when the car is back, or when it couldn't drive.
    void showDeliveryAnimation(std::optional<PlayerOrderReward> reward, CallbackVoid callback);

private:
    void onDestroy() override { answer(); }
    void onUpdate() override;
    Task<> deliver(int trip);
    void park();
    void answer();
    EntranceGateBuilding* gate() const;

    StateLayoutOf<InCar> inCarStateLayout_;
    std::shared_ptr<const SoundClip> soundDeliveryFinished_;
    Ref<Hero3D> hero_;
    SerGroup* fence_ = nullptr; // of the map on which it drives
    Vec3 startPoint_;
    Vec3 finishPoint_;
    std::optional<PlayerOrderReward> reward_; // that it brings, or has brought
    CallbackVoid callback_;
    int trip_ = 0; // a newer one takes the place of the others
    bool isInParking_ = true;
};

} // namespace game
