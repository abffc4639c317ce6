#pragma once

#include "game/farm/fwd.h"
#include "game/farm/story/task_book.h"

#include <cstdint>
#include <vector>

namespace game {

// Looks of the farm that the player gets for watching a video. Of the free ones it is one, and the same
// whenever he comes back; of those for coins it is the cheapest. -1 is none.
struct VideoDecor {
    static int getFreeDecorForVideo(int taskId, const std::vector<int>& freeIds);
    static int getVideoDecorId(const SerTask& task);

    static bool isPaidDecorBought(int taskId, int serverId);
    static int getCheapestPaidDecor(const std::vector<SerTask::PricePair>& prices);
    static std::uint32_t getSeed(int taskId);
};

} // namespace game
