#pragma once

#include "framework/signals/callbacks.h"
#include "framework/values/singleton.h"
#include "game/social/requests_history.h"

#include <set>
#include <string>
#include <vector>

namespace game {

// What players ask of each other and send each other: friendship and lives.
class RequestsManager : public Singleton<RequestsManager> {
public:
    static void relogin() { removeInstance(); }
    void init(); // after each login

    bool canSendRequest(RequestType type, const std::string& toId) const {
        return history_.canSendRequest(type, toId);
    }
    // Answers whether the server has taken it. If not, it can be sent again.
    void sendRequest(
        RequestType type, const std::string& toId, CallbackSuccess callback = [](bool) {});

    // As the record has them, which each answer of the server replaces.
    static const std::vector<RequestInfo>& getIncomingRequests();

    struct Outcome {
        bool areAllDone = true;
        bool isOtherFull = false; // who asked for a friendship has no place for it any more
    };
    using CallbackOutcome = Delegate<Outcome>;
    // Takes what was sent, or does what is asked for, and closes the request. What needs the server stays
    // open until that has done it.
    void acceptRequests(
        std::vector<RequestInfo> requests, CallbackOutcome callback = [](Outcome) {});
    static void cancelRequests(const std::vector<RequestInfo>& requests);
    static void cancelUnknownRequests(); // which a later version of the game may know

private:
    static void performRequestAction(const RequestInfo& request, CallbackOutcome callback);

    RequestsHistory history_;
    std::set<std::string> accepting_; // their ids, while the server is asked
};

} // namespace game
