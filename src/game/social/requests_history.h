#pragma once

#include "framework/json/json_object.h"
#include "game/social/request_info.h"

#include <cstdint>
#include <map>
#include <string>

namespace game {

// When this player has sent what to whom. The same may go to the same player only every four hours.
class RequestsHistory : public JSONSupport {
public:
    static constexpr std::int64_t REQUESTS_INTREVAL = 14'400'000;

    bool canSendRequest(RequestType type, const std::string& toId) const;
    void onRequestSent(RequestType type, const std::string& toId);
    void onRequestFailed(RequestType type, const std::string& toId); // as if it had never been sent

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override; // without those that don't matter any more

private:
    std::map<std::string, std::int64_t> lastRequests_; // "2::p7" is a life sent to player p7
};

} // namespace game
