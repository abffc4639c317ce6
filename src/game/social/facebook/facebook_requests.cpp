#include "game/social/facebook/facebook_requests.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/json/json_object.h"
#include "framework/storage/crypto.h"
#include "game/player/build_settings.h"

#include <optional>
#include <utility>

namespace game {

namespace {

constexpr int MaxRecipients = 50;
constexpr int MaxRequests = 50;
constexpr std::string_view PayloadMark = "PL:";

std::string payloadPassword() {
    return Crypto::hash64(platform().social->appId()) + BuildSettings::get().facebookRequestSalt;
}

std::string makePayload(const char* type, const std::string& objectId) {
    JSONObject json;
    json.set("type", type);
    json.set("object", objectId);
    return std::string(PayloadMark) + Crypto::encode(json.ToString(), payloadPassword());
}

std::optional<SocialRequests::ObjectRequest> readPayload(const SocialRequests::Request& request) {
    if (request.payload.size() <= 5 || !request.payload.starts_with(PayloadMark)) {
        return std::nullopt;
    }
    OptionalText text =
        Crypto::decode(request.payload.substr(PayloadMark.size()), payloadPassword());
    JSONObject json(text.value_or(""));
    OptionalText type = json.getString("type");
    OptionalText object = json.getString("object");
    if (!object || (type != "send" && type != "ask")) {
        return std::nullopt;
    }
    using Mode = SocialRequests::RequestMode;
    return SocialRequests::ObjectRequest{request, *object, type == "send" ? Mode::Send : Mode::Ask};
}

SocialRequests::Request readRequest(const JSONObject& json, const JSONObject& from) {
    SocialRequests::Request request;
    request.id = json.getText("id");
    request.payload = json.getText("data");
    request.sender.id = from.getText("id");
    request.sender.name = from.getText("name");
    request.sender.firstName = request.sender.firstNameFromName();
    request.sender.photo = BuildSettings::get().facebookGraphUrl + request.sender.id +
                           "/picture?type=large&width=150&height=150";
    return request;
}

Task<bool> showDialog(SocialSdk::AppRequest request) {
    if (request.recipients.size() > MaxRecipients) {
        request.recipients.resize(MaxRecipients);
    }
    return platform().social->showRequestDialog(std::move(request));
}

Task<bool> sendPayload(const char* type, std::string message, SocialRequests::Ids ids,
                       const std::string& objectId) {
    return showDialog({.message = std::move(message),
                       .recipients = std::move(ids),
                       .data = makePayload(type, objectId),
                       .maxRecipients = MaxRecipients});
}

bool isLoggedIn() { return platform().social->accessToken().has_value(); }

} // namespace

Task<bool> FacebookRequests::sendTurnRequest(std::string message, Ids ids) {
    return showDialog(
        {.message = std::move(message), .recipients = std::move(ids), .isTurn = true});
}

Task<bool> FacebookRequests::askForObject(std::string message, Ids ids, std::string objectId) {
    return sendPayload("ask", std::move(message), std::move(ids), objectId);
}

Task<bool> FacebookRequests::sendObject(std::string message, Ids ids, std::string objectId) {
    return sendPayload("send", std::move(message), std::move(ids), objectId);
}

Task<bool> FacebookRequests::inviteFriends(std::string message, Ids ids) {
    return showDialog({.message = std::move(message),
                       .recipients = std::move(ids),
                       .maxRecipients = MaxRecipients});
}

Task<std::vector<SocialRequests::ObjectRequest>> FacebookRequests::getPendingRequestsWithPayload() {
    Task<std::vector<Request>> reading = getPendingRequests();
    const std::vector<Request>& all = co_await reading;
    std::vector<ObjectRequest> known;
    for (const Request& request : all) {
        if (std::optional<ObjectRequest> read = readPayload(request)) {
            known.push_back(std::move(*read));
        }
    }
    co_return known;
}

Task<std::vector<SocialRequests::Request>> FacebookRequests::getPendingRequests() {
    std::vector<Request> requests;
    if (!isLoggedIn()) {
        co_return requests;
    }
    OrderedMap<std::string, std::string> fields{{"limit", std::to_string(MaxRequests)}};
    Task<SocialSdk::GraphAnswer> asking =
        platform().social->request(SocialSdk::Method::Get, "/me/apprequests", std::move(fields));
    const SocialSdk::GraphAnswer& answer = co_await asking;
    if (!answer.error.value_or("").empty()) {
        co_return requests;
    }
    JSONObject result = JSONType::toObject(answer.result).value_or(JSONObject());
    JSONArray found = result.getArray("data").value_or(JSONArray());
    for (std::int32_t i = 0; i < found.Count(); ++i) {
        JSONObject json = found.getObject(i).value_or(JSONObject());
        if (std::optional<JSONObject> from = json.getObject("from")) {
            requests.push_back(readRequest(json, *from));
        }
    }
    co_return requests;
}

Task<bool> FacebookRequests::deleteRequests(std::vector<Request> requests) {
    bool isDeleted = true;
    for (const Request& request : requests) {
        if (!isLoggedIn()) {
            co_return false;
        }
        Task<SocialSdk::GraphAnswer> deleting =
            platform().social->request(SocialSdk::Method::Delete, "/" + request.id, {});
        const SocialSdk::GraphAnswer& answer = co_await deleting;
        isDeleted = answer.error.value_or("").empty();
    }
    co_return isDeleted;
}

} // namespace game
