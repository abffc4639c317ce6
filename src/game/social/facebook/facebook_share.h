#pragma once

#include "game/social/social.h"

namespace game {

// Posts on the player's own page.
class FacebookShare final : public SocialShare {
public:
    Task<bool> share(Share what) override;
};

} // namespace game
