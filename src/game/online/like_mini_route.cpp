#include "game/online/like_mini_route.h"

#include "framework/core/application_package.h"
#include "game/player/build_settings.h"

namespace game {

void LikeMiniRoute::openGameGroup() {
    const std::string& page = BuildSettings::get().facebookGroupId;
    if (!page.empty()) {
        IsPackageInstalled::openUrl("https://www.facebook.com/" + page + "/");
    }
}

} // namespace game
