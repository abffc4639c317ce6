#pragma once

#include "backend/account.h"
#include "game/player/pending_action.h"

namespace backend {

// By how much the server's clock is ahead of that of the device, the journey included.
std::int64_t clockLead(const JSONObject& body, std::int64_t now);

// Applies the actions of a request ("pa") to the player, each once in all times. What no game would
// send is logged and left out: refusing the batch would bring it back with every later request, the
// login included.
void takeChanges(Database& database, Account& account, const PendingActionKinds& kinds,
                 const JSONObject& body, std::int64_t now);

} // namespace backend
