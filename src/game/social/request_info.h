#pragma once

#include "framework/json/json_object.h"
#include "game/social/fwd.h"

#include <string>

namespace game {

enum class RequestType { Unknown, FriendRequest, SendLives, AskLives };

// What another player asks of this one, or sends.
class RequestInfo : public JSONSupport {
public:
    std::string requestId;
    std::string senderName;
    int farmLevel = 0;
    int avatar = 0;
    std::string photo;
    RequestType type = RequestType::Unknown;
    std::string token; // proves the request when a friendship is confirmed
    std::string fromId;

    static RequestType getRequestType(int number);

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

} // namespace game
