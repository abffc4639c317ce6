#pragma once

#include "game/social/fwd.h"

#include <string>
#include <string_view>

namespace game {

// A friend as the social network tells of him. The game's server knows him by the network's prefix,
// a colon and his id: "fb:123".
class SocialFriend {
public:
    static std::string& socialIdPrefix(); // empty without a network

    std::string id;
    std::string name;
    std::string firstName;
    std::string photo; // its address

    std::string externalId() const { return socialIdPrefix() + ":" + id; }
    std::string firstNameFromName() const;
    const std::string& transliterateName() const; // in small letters, to search in

    // Both empty for what is no such id.
    static std::string getSocialPrefix(std::string_view id);
    static std::string getSocialId(std::string_view id);
    static bool hasRightSocialPrefix(std::string_view id) {
        return getSocialPrefix(id) == socialIdPrefix();
    }

private:
    mutable std::string transliterateName_;
};

} // namespace game
