#pragma once

#include "engine/frame/task.h"
#include "game/social/social_auth_data.h"
#include "game/social/social_friend.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

// A social network, as the game speaks to it: the player's login there, his friends, what they send
// each other, and sharing. Which network it is only the launcher knows, who hands it to Social::init.
//
// Each class by itself is the network that isn't there: it answers at once, with nothing. A network
// that can't do something leaves that as it is.
namespace game {

class SocialAuthenticate {
public:
    using Login = std::optional<SocialAuthData>; // nothing while nobody is logged in

    static SocialAuthenticate& Instance();
    virtual ~SocialAuthenticate() = default;

    // Starts the network's library, which keeps the login from start to start.
    virtual Task<bool> initSDK();
    virtual Task<Login> isLoggedIn();
    virtual Task<Login> logIn();
    virtual Task<bool> logOut();
};

class SocialFriends {
public:
    using Friends = std::vector<SocialFriend>;

    static SocialFriends& Instance();
    virtual ~SocialFriends() = default;

    // Each reads its list anew. One that fails leaves an empty list.
    virtual Task<bool> initFriends();
    virtual Task<bool> initInvitableFriends();
    virtual Friends gameFriends() const { return {}; } // who play this game
    virtual Friends invitableFriends() const { return {}; }
    static bool isExternalSocialId(std::string_view id) {
        return SocialFriend::hasRightSocialPrefix(id);
    }
};

// The network's own requests. `ids` are those of its users, and the message is what they read.
class SocialRequests {
public:
    using Ids = std::vector<std::string>;

    struct Request {
        std::string id;
        SocialFriend sender;
        std::string payload; // as it was sent
    };
    enum class RequestMode { Send, Ask };
    struct ObjectRequest {
        Request request;
        std::string objectId;
        RequestMode mode = RequestMode::Send;
    };

    static SocialRequests& Instance();
    virtual ~SocialRequests() = default;

    virtual Task<bool> sendTurnRequest(std::string message, Ids ids);
    virtual Task<bool> askForObject(std::string message, Ids ids, std::string objectId);
    virtual Task<bool> sendObject(std::string message, Ids ids, std::string objectId);
    virtual Task<bool> inviteFriends(std::string message, Ids ids);
    virtual Task<std::vector<ObjectRequest>> getPendingRequestsWithPayload();
    virtual Task<std::vector<Request>> getPendingRequests();
    virtual Task<bool> deleteRequests(std::vector<Request> requests);
};

class SocialShare {
public:
    struct Share {
        std::string title;
        std::string description;
        std::string caption;
        std::string image; // addresses
        std::string url;
    };

    static SocialShare& Instance();
    virtual ~SocialShare() = default;

    virtual Task<bool> share(Share what);
};

// A network's parts.
class Social {
public:
    virtual ~Social() = default;

    virtual std::unique_ptr<SocialAuthenticate> getAuthenticate() const;
    virtual std::unique_ptr<SocialFriends> getFriends() const;
    virtual std::unique_ptr<SocialRequests> getRequests() const;
    virtual std::unique_ptr<SocialShare> getShare() const;
    virtual std::string getSocialIdPrefix() const { return {}; }

    static void init(const Social& network); // once, before anybody logs in
};

} // namespace game
