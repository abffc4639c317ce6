#include "game/social/like_mini_route.h"

#include "framework/device/application_package.h"
#include "game/player/build_settings.h"
#include "game/scenes/messages/message_pop_ups.h"

namespace game {

void LikeMiniRoute::openGameGroup() {
    if (const std::string& page = BuildSettings::get().facebookGroupId; !page.empty()) {
        openGroup(page);
    }
}

void LikeMiniRoute::openGroup(const std::string& id) {
    bool hasApp = IsPackageInstalled::canUseUrlSchema("fb://") ||
                  IsPackageInstalled::isPackageInstalled("com.facebook.katana");
    IsPackageInstalled::openUrl(hasApp ? "fb://page/" + id
                                       : BuildSettings::get().facebookWebUrl + id + "/");
}

void LikeMiniRoute::startLikeRoute(GameScene& scene, CallbackVoid callback) {
    LikeGamePopUp::create(scene, callback, [callback] {
        LikeGamePopUp::markLiked();
        openGameGroup();
        callback();
    });
}

} // namespace game
