/*
 * Keeps a small flock spread over the places offered in each call. A call first drops the places
 * that butterflies already occupy, adds newcomers if there is room, then pairs butterflies with
 * the remaining places by index. The random order of the free places is what makes the
 * destinations vary.
 */
#include "game/farm/people/world_butterflies.h"

#include "engine/objects/object.h"
#include "engine/values/random.h"
#include "framework/values/random.h"

#include <algorithm>

namespace game {

WorldButterflies::WorldButterflies() : wanted_(1 + globalRandom().below(3)) {}

// The halved count is rounded down. With three wanted and none here, 7 free places give 3 and
// nobody comes; 8 give 4, so they may.
bool WorldButterflies::isEnough(std::size_t freeSpots) const {
    int missing = wanted_ - static_cast<int>(butterflies_.size());
    return missing <= 0 || missing >= static_cast<int>(freeSpots) / 2;
}

std::vector<const SerObject*> WorldButterflies::freeOf(std::vector<const SerObject*> spots) const {
    std::erase_if(spots, [this](const SerObject* spot) {
        return std::any_of(butterflies_.begin(), butterflies_.end(), [&](const auto& butterfly) {
            return butterfly->occupiedSpot() == spot;
        });
    });
    URandom::shuffleArray(spots);
    return spots;
}

void WorldButterflies::destroy() {
    for (const Ref<ButterflyController>& butterfly : butterflies_) {
        butterfly->object().destroy();
    }
    butterflies_.clear();
}

void WorldButterflies::giveDirectionsToButterflies(Object& map,
                                                   std::vector<const SerObject*> spots) {
    std::vector<const SerObject*> free = freeOf(spots);
    if (!isEnough(free.size())) {
        for (const SerObject* spot : free) {
            butterflies_.emplace_back(&ButterflyController::create(map, *spot));
            if (isEnough(free.size())) {
                break;
            }
        }
        // Newcomers occupy places by now, so the list must be made again before directions are
        // given.
        free = freeOf(std::move(spots));
    }
    // Who is busy doesn't take the place, but it stays free for this time.
    for (std::size_t i = 0; i < butterflies_.size() && i < free.size(); ++i) {
        butterflies_[i]->takeDirection(*free[i]);
    }
}

} // namespace game
