#include "game/social/facebook/facebook_share.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"

#include <utility>

namespace game {

Task<bool> FacebookShare::share(Share what) {
    OrderedMap<std::string, std::string> fields{{"link", what.url},
                                                {"picture", what.image},
                                                {"name", what.title},
                                                {"caption", what.caption},
                                                {"description", what.description}};
    Task<SocialSdk::GraphAnswer> posting =
        platform().social->request(SocialSdk::Method::Post, "/me/feed", std::move(fields));
    const SocialSdk::GraphAnswer& answer = co_await posting;
    co_return answer.error.value_or("").empty();
}

} // namespace game
