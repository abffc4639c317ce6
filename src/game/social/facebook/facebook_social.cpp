#include "game/social/facebook/facebook_social.h"

#include "game/social/facebook/facebook_authenticate.h"
#include "game/social/facebook/facebook_friends.h"
#include "game/social/facebook/facebook_requests.h"
#include "game/social/facebook/facebook_share.h"

namespace game {

std::unique_ptr<SocialAuthenticate> FacebookSocial::getAuthenticate() const {
    return std::make_unique<FacebookAuthenticate>(params_);
}

std::unique_ptr<SocialFriends> FacebookSocial::getFriends() const {
    return std::make_unique<FacebookFriends>(params_);
}

std::unique_ptr<SocialRequests> FacebookSocial::getRequests() const {
    return std::make_unique<FacebookRequests>();
}

std::unique_ptr<SocialShare> FacebookSocial::getShare() const {
    return std::make_unique<FacebookShare>();
}

} // namespace game
