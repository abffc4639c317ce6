#pragma once

#include "game/social/social.h"

namespace game {

// Requests between users of Facebook. What one of them carries is enciphered with a password that every
// copy of the game can make: it keeps curious eyes out, and never is a reason to give anything.
class FacebookRequests final : public SocialRequests {
public:
    Task<bool> sendTurnRequest(std::string message, Ids ids) override;
    Task<bool> askForObject(std::string message, Ids ids, std::string objectId) override;
    Task<bool> sendObject(std::string message, Ids ids, std::string objectId) override;
    Task<bool> inviteFriends(std::string message, Ids ids) override;
    Task<std::vector<ObjectRequest>> getPendingRequestsWithPayload() override;
    Task<std::vector<Request>> getPendingRequests() override;
    // One after another; the last one decides the answer.
    Task<bool> deleteRequests(std::vector<Request> requests) override;
};

} // namespace game
