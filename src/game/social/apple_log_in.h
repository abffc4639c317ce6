#pragma once

#include "engine/frame/task.h"
#include "framework/values/singleton.h"
#include "game/social/social_auth_data.h"

#include <memory>
#include <optional>
#include <string>

namespace game {

// Turns Apple's short-lived token into a login that lasts. The server does it, and refuses a token in
// which there isn't this login's nonce.
class IAppleTokenExchange {
public:
    virtual ~IAppleTokenExchange() = default;
    virtual Task<std::optional<SocialAuthData>>
    exchangeAppleLogInTemporaryToken(SocialAuthData temporary, std::string nonce) = 0;
};

// The login with an Apple account, which this device remembers. For builds with a server that exchanges
// its tokens.
class AppleLogIn : public Singleton<AppleLogIn> {
public:
    using Login = std::optional<SocialAuthData>;

    void init(std::shared_ptr<IAppleTokenExchange> exchange);

    Task<Login> isLoggedIn();
    Task<Login> logIn();
    void logOut();

private:
    static constexpr const char* STORAGE_KEY = "apple-id.credentials";

    void setLatestData(Login login);

    std::shared_ptr<IAppleTokenExchange> tokenExchange_;
    Login latestData_;
    bool isDataLoaded_ = false;
};

} // namespace game
