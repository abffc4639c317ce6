#pragma once

#include "game/social/facebook/facebook_social.h"

namespace game {

// Also a library that fails answers: with nothing.
class FacebookAuthenticate final : public SocialAuthenticate {
public:
    explicit FacebookAuthenticate(FacebookParams params) : params_(std::move(params)) {}

    Task<bool> initSDK() override;
    Task<Login> isLoggedIn() override;
    Task<Login> logIn() override;
    Task<bool> logOut() override;

private:
    FacebookParams params_;
};

} // namespace game
