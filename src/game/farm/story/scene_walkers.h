#pragma once

#include "engine/objects/object.h"
#include "game/farm/fwd.h"

#include <vector>

namespace game {

struct GraphVertex;
class SerTaskAction;
class WalkController;
enum class WalkTargetAction;

// Who is on his way in a scene on the farm. Others wait for them, so they hurry.
class SceneWalkers {
public:
    void begin(WorldRenderer& map);

    void moveTo(const SerTaskAction& action); // he walks, or is there at once
    void leave(const SerTaskAction& action);  // nobody waits until he is gone
    bool areUnderWay();
    void arriveAtOnce();

private:
    struct Walker {
        Ref<WalkController> legs;
        GraphVertex* place;
        WalkTargetAction turn;
    };
    void sendOff(WalkController& legs, GraphVertex& place, WalkTargetAction turn);

    Ref<WorldRenderer> map_;
    std::vector<Walker> walkers_;
};

} // namespace game
