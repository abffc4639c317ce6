#pragma once

#include "game/farm/fwd.h"
#include "game/farm/people/butterfly_controller.h"

#include <vector>

namespace game {

// One to three butterflies, which share the bushes and flower beds that the player sees.
class WorldButterflies {
public:
    WorldButterflies();

    // Sends those that are ready to another free place. New ones come while there is room enough.
    void giveDirectionsToButterflies(Object& map, std::vector<const SerObject*> spots);
    void destroy();

private:
    bool isEnough(std::size_t freeSpots) const;
    std::vector<const SerObject*> freeOf(std::vector<const SerObject*> spots) const;

    int wanted_;
    std::vector<Ref<ButterflyController>> butterflies_;
};

} // namespace game
