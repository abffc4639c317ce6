#include "game/social/requests_manager.h"

#include "framework/storage/secured_key_value.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/api_friends.h"
#include "game/player/api_pending_actions.h"
#include "game/player/player.h"
#include "game/social/close_request_pending_action.h"
#include "game/social/friends_manager.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <utility>

namespace game {

namespace {

constexpr const char* STORAGE_HISTORY_KEY = "requests.history";

bool isOpen(const RequestInfo& request) {
    return std::ranges::count(RequestsManager::getIncomingRequests(), request.requestId,
                              &RequestInfo::requestId) > 0;
}

// A game that ends suddenly must know neither a life without its closed request, which would bring it
// again, nor the other way round.
void keepNow() { ApiPendingActions::Instance().forceSaveToStorage(); }

} // namespace

void RequestsManager::init() {
    if (auto stored = SecuredKeyValue::read<RequestsHistory>(STORAGE_HISTORY_KEY)) {
        history_ = std::move(*stored);
    }
}

void RequestsManager::sendRequest(RequestType type, const std::string& toId,
                                  CallbackSuccess callback) {
    if (!canSendRequest(type, toId)) {
        callback(false);
        return;
    }
    history_.onRequestSent(type, toId);
    ApiFriends::sendRequest(type, toId, [=](bool isSent) {
        RequestsHistory& history = Instance().history_;
        if (isSent) {
            SecuredKeyValue::write(STORAGE_HISTORY_KEY, history);
            keepNow();
        } else {
            history.onRequestFailed(type, toId);
        }
        callback(isSent);
    });
}

const std::vector<RequestInfo>& RequestsManager::getIncomingRequests() {
    return Api::Instance().currentPlayer().requests;
}

void RequestsManager::acceptRequests(std::vector<RequestInfo> requests, CallbackOutcome callback) {
    // A press may also come for one that is closed by now, or whose answer is on its way.
    std::erase_if(requests, [this](const RequestInfo& request) {
        return !isOpen(request) || !accepting_.insert(request.requestId).second;
    });
    struct Answers {
        std::size_t missing;
        Outcome outcome;
    };
    auto answers = std::make_shared<Answers>(requests.size() + 1);
    auto onAnswer = [=](Outcome one) {
        answers->outcome.areAllDone &= one.areAllDone;
        answers->outcome.isOtherFull |= one.isOtherFull;
        if (--answers->missing == 0) {
            callback(answers->outcome);
        }
    };
    for (const RequestInfo& request : requests) {
        performRequestAction(request, [=](Outcome one) {
            Instance().accepting_.erase(request.requestId);
            if (one.areAllDone) {
                cancelRequests({request});
            }
            onAnswer(one);
        });
    }
    keepNow();
    onAnswer({});
}

void RequestsManager::performRequestAction(const RequestInfo& request, CallbackOutcome callback) {
    switch (request.type) {
    case RequestType::FriendRequest:
        FriendsManager::confirmFriendRequest(
            request, [callback = std::move(callback)](ApiFriends::Friendship friendship) {
                callback({.areAllDone = friendship != ApiFriends::Friendship::Failed,
                          .isOtherFull = friendship == ApiFriends::Friendship::OtherIsFull});
            });
        return;
    case RequestType::AskLives:
        if (Instance().canSendRequest(RequestType::SendLives, request.fromId)) {
            Instance().sendRequest(RequestType::SendLives, request.fromId,
                                   [callback = std::move(callback)](bool isSent) {
                                       callback({.areAllDone = isSent});
                                   });
            return;
        }
        break;
    case RequestType::SendLives:
        LifeManager::Instance().returnLife();
        break;
    case RequestType::Unknown:
        break;
    }
    callback({});
}

void RequestsManager::cancelRequests(const std::vector<RequestInfo>& requests) {
    ApiPendingActions& changes = ApiPendingActions::Instance();
    for (const RequestInfo& request : requests) {
        CloseRequestPendingAction action;
        action.requestId = request.requestId;
        changes.addMultipleActions(std::move(action));
    }
    changes.saveMultipleActions();
}

void RequestsManager::cancelUnknownRequests() {
    std::vector<RequestInfo> unknown;
    std::ranges::copy_if(
        getIncomingRequests(), std::back_inserter(unknown),
        [](const RequestInfo& request) { return request.type == RequestType::Unknown; });
    cancelRequests(unknown);
}

} // namespace game
