#include "game/social/like_mini_route.h"

#include "framework/device/application_package.h"
#include "game/player/build_settings.h"

namespace game {

void LikeMiniRoute::openGameGroup() {
    const std::string& page = BuildSettings::get().facebookGroupId;
    if (!page.empty()) {
        IsPackageInstalled::openUrl("https://www.facebook.com/" + page + "/");
    }
}

} // namespace game
