#pragma once

#include "game/farm/fwd.h"

#include <cstddef>
#include <cstdint>
#include <optional>

namespace game {

// What the player's record learns of a scene on the farm, at the moment when it is reached. So nothing is lost
// or done twice when the game ends in the middle.
class SceneRecord {
public:
    // A workshop plays scenes of which nothing is kept.
    void begin(const SerTask& task, bool isKept);
    void beginStep(std::size_t step);
    void approve(int serverId, std::int64_t duration = 0) const;
    static void end();

    // He got the task's coins before: the game ended in this scene once.
    bool hadPrize() const { return hadPrize_; }

private:
    void rememberPlace(std::size_t step) const;

    const SerTask* task_ = nullptr;   // of the task book, which stays
    std::optional<std::size_t> step_; // none while only a decor is chosen anew
    bool isKept_ = true;
    bool hadPrize_ = false;
};

} // namespace game
