#pragma once

#include "backend/account.h"
#include "game/player/pending_action.h"

namespace backend {

// By how much the server's clock is ahead of that of the device, the journey included.
std::int64_t clockLead(const JSONObject& body, std::int64_t now);

// Whether a request has changes that only a later version of the game makes. They would be dropped for
// good; so it must be refused before anything of it is remembered, and the device keeps them.
bool isFromNewerGame(const PendingActionKinds& kinds, const JSONObject& body);

// Applies the actions of a request ("pa") to the player, each once in all times. What no game would
// send is logged and left out: refusing the batch would bring it back with every later request, the
// login included.
void takeChanges(Database& database, Account& account, const PendingActionKinds& kinds,
                 const JSONObject& body, std::int64_t now);

} // namespace backend
