#include "game/social/social.h"

#include "engine/values/process_value.h"

namespace game {

namespace {

struct Services {
    Services() : Services(Social()) {} // until there is one
    explicit Services(const Social& network)
        : authenticate(network.getAuthenticate()), friends(network.getFriends()),
          requests(network.getRequests()), share(network.getShare()) {}

    std::unique_ptr<SocialAuthenticate> authenticate;
    std::unique_ptr<SocialFriends> friends;
    std::unique_ptr<SocialRequests> requests;
    std::unique_ptr<SocialShare> share;
};

ProcessValue<Services> services;

} // namespace

SocialAuthenticate& SocialAuthenticate::Instance() { return *services->authenticate; }
SocialFriends& SocialFriends::Instance() { return *services->friends; }
SocialRequests& SocialRequests::Instance() { return *services->requests; }
SocialShare& SocialShare::Instance() { return *services->share; }

void Social::init(const Social& network) {
    *services = Services(network);
    SocialFriend::socialIdPrefix() = network.getSocialIdPrefix();
}

std::unique_ptr<SocialAuthenticate> Social::getAuthenticate() const {
    return std::make_unique<SocialAuthenticate>();
}
std::unique_ptr<SocialFriends> Social::getFriends() const {
    return std::make_unique<SocialFriends>();
}
std::unique_ptr<SocialRequests> Social::getRequests() const {
    return std::make_unique<SocialRequests>();
}
std::unique_ptr<SocialShare> Social::getShare() const { return std::make_unique<SocialShare>(); }

// --- The network that isn't there ---

Task<bool> SocialAuthenticate::initSDK() { co_return false; }
Task<SocialAuthenticate::Login> SocialAuthenticate::isLoggedIn() { co_return std::nullopt; }
Task<SocialAuthenticate::Login> SocialAuthenticate::logIn() { co_return std::nullopt; }
Task<bool> SocialAuthenticate::logOut() { co_return false; }

Task<bool> SocialFriends::initFriends() { co_return false; }
Task<bool> SocialFriends::initInvitableFriends() { co_return false; }

Task<bool> SocialRequests::sendTurnRequest(std::string, Ids) { co_return false; }
Task<bool> SocialRequests::askForObject(std::string, Ids, std::string) { co_return false; }
Task<bool> SocialRequests::sendObject(std::string, Ids, std::string) { co_return false; }
Task<bool> SocialRequests::inviteFriends(std::string, Ids) { co_return false; }
Task<std::vector<SocialRequests::ObjectRequest>> SocialRequests::getPendingRequestsWithPayload() {
    co_return std::vector<ObjectRequest>();
}
Task<std::vector<SocialRequests::Request>> SocialRequests::getPendingRequests() {
    co_return std::vector<Request>();
}
Task<bool> SocialRequests::deleteRequests(std::vector<Request>) { co_return false; }

Task<bool> SocialShare::share(Share) { co_return false; }

} // namespace game
