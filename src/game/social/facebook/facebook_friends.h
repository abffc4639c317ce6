#pragma once

#include "game/social/facebook/facebook_social.h"

namespace game {

class FacebookFriends final : public SocialFriends {
public:
    explicit FacebookFriends(FacebookParams params) : params_(std::move(params)) {}

    Task<bool> initFriends() override;
    Task<bool> initInvitableFriends() override;
    Friends gameFriends() const override { return gameFriends_; }
    Friends invitableFriends() const override { return invitableFriends_; }

private:
    FacebookParams params_;
    Friends gameFriends_;
    Friends invitableFriends_;
};

} // namespace game
