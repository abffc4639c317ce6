#include "game/social/requests_history.h"

#include "framework/time/recent.h"
#include "framework/time/time_utils.h"

namespace game {

namespace {

std::string token(RequestType type, const std::string& toId) {
    return std::to_string(static_cast<int>(type)) + "::" + toId;
}

} // namespace

bool RequestsHistory::canSendRequest(RequestType type, const std::string& toId) const {
    auto sent = lastRequests_.find(token(type, toId));
    return sent == lastRequests_.end() || !isRecent(sent->second, REQUESTS_INTREVAL);
}

void RequestsHistory::onRequestSent(RequestType type, const std::string& toId) {
    lastRequests_[token(type, toId)] = TimeUtilsMS::Now();
}

void RequestsHistory::onRequestFailed(RequestType type, const std::string& toId) {
    lastRequests_.erase(token(type, toId));
}

void RequestsHistory::fromJSON(const JSONObject& json) {
    lastRequests_.clear();
    JSONArray pairs = json.getArray("pairs").value_or(JSONArray());
    for (const std::optional<JSONArray>& pair : pairs.getArrayEnumerator()) {
        if (pair && pair->Count() >= 2) {
            if (OptionalText token = pair->getString(0)) {
                lastRequests_[*token] = pair->getLong(1);
            }
        }
    }
}

JSONObject RequestsHistory::toJSON() const {
    JSONArray pairs;
    for (const auto& [token, time] : lastRequests_) {
        if (isRecent(time, REQUESTS_INTREVAL)) {
            JSONArray pair;
            pair.Add(token);
            pair.Add(time);
            pairs.Add(pair);
        }
    }
    JSONObject json;
    json.set("pairs", pairs);
    return json;
}

} // namespace game
