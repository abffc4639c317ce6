#include "game/social/social_friend.h"

#include "engine/values/process_value.h"
#include "framework/texts/transliterate.h"

#include <algorithm>
#include <cctype>

namespace game {

namespace {

ProcessValue<std::string> idPrefix;

} // namespace

std::string& SocialFriend::socialIdPrefix() { return *idPrefix; }

std::string SocialFriend::firstNameFromName() const {
    std::size_t blank = name.find(' ');
    return blank == 0 ? name : name.substr(0, blank);
}

const std::string& SocialFriend::transliterateName() const {
    if (transliterateName_.empty()) {
        transliterateName_ = Transliterate::transliterate(name);
        std::ranges::transform(transliterateName_, transliterateName_.begin(),
                               [](unsigned char c) { return std::tolower(c); });
    }
    return transliterateName_;
}

std::string SocialFriend::getSocialPrefix(std::string_view id) {
    std::size_t colon = id.find(':');
    return colon == std::string_view::npos ? "" : std::string(id.substr(0, colon));
}

std::string SocialFriend::getSocialId(std::string_view id) {
    return getSocialPrefix(id).empty() ? "" : std::string(id.substr(id.find(':') + 1));
}

} // namespace game
