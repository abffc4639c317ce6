#pragma once

#include "framework/core/singleton.h"
#include "game/fwd.h"
#include "game/player/pending_action.h"

#include <optional>
#include <string>
#include <vector>

namespace game {

// The changes of the player that the server hasn't confirmed yet.
class ApiPendingActions : public Singleton<ApiPendingActions> {
public:
    // For Api, which carries the changes to the server, one batch at a time. Nothing while another
    // one is under way; each batch is either confirmed or returned.
    std::optional<std::vector<PendingActionPtr>> takePendingActions() { return std::nullopt; }
    void confirmDelivery() {}
    void returnPendingActions(std::vector<PendingActionPtr>, const std::string& /*url*/) {}
    // After a reset of the progress, also for the batch that is under way.
    void forgetActions() {}

    // Applies what waits to a record that has just arrived.
    void updatePlayer(Player&, bool /*notify*/) {}
};

} // namespace game
