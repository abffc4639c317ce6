#pragma once

#include "framework/core/json_object.h"
#include "game/fwd.h"

#include <cstdint>
#include <memory>

namespace game {

// One change of the player's record.
class PendingAction : public JSONSupport {
public:
    std::int64_t actionTime = 0; // when it was made, by this device's clock
};
using PendingActionPtr = std::shared_ptr<PendingAction>;

} // namespace game
