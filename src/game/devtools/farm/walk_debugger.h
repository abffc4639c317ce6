#pragma once

#include "engine/objects/component.h"
#include "engine/values/claims.h"
#include "engine/values/vector.h"
#include "game/farm/fwd.h"

namespace game {

class Hero3D;
class WorldRoot;

// Sends the heroine to wherever one clicks on the farm. Nobody else walks meanwhile, and she waits for
// the next click.
class WalkDebugger final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<WorldRoot> root; // whose tracks she takes instead of the map's
    int dayId = -1;      // whose tracks are open, or -1 for those of the farm's own day

    Hero3D* getHero(); // null until a farm is drawn
    // The place on the ground that is seen there.
    static Vec3 getIsoCoordinated(Vec2 point);

private:
    void onEnable() override;
    void onDisable() override;
    void onUpdate() override;

    Claim othersRest_;
    Ref<Hero3D> hero_;
    Vec2 pressedAt_;
};

} // namespace game
