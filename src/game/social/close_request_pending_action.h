#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"

#include <algorithm>
#include <string>

namespace game {

// The player has answered another one's request, or doesn't want to.
struct CloseRequestPendingAction : PendingAction {
    std::string requestId;

    CloseRequestPendingAction() : PendingAction({.type = 35, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override { data("requestId", requestId); }
    void change(Player& player) const override {
        auto found = std::ranges::find(player.requests, requestId, &RequestInfo::requestId);
        if (found != player.requests.end()) {
            player.requests.erase(found);
        }
    }
};

} // namespace game
