#pragma once

#include "game/social/social.h"

#include <string>
#include <vector>

namespace game {

struct FacebookParams {
    std::vector<std::string> permissions{"public_profile", "user_friends"}; // to read
    std::string friendPhotoSize = "64";                                     // in pixels
    std::string invitablePhotoSize = "64";
    std::string friendsMax = "50";
    std::string invitableFriendsMax = "500";
};

// Facebook, by the library of its maker that the phone's build has.
class FacebookSocial final : public Social {
public:
    explicit FacebookSocial(FacebookParams params) : params_(std::move(params)) {}

    std::unique_ptr<SocialAuthenticate> getAuthenticate() const override;
    std::unique_ptr<SocialFriends> getFriends() const override;
    std::unique_ptr<SocialRequests> getRequests() const override;
    std::unique_ptr<SocialShare> getShare() const override;
    std::string getSocialIdPrefix() const override { return "fb"; }

private:
    FacebookParams params_;
};

} // namespace game
