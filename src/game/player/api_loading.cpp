#include "game/player/api_loading.h"

#include "framework/storage/crypto.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/player/api_user_id.h"
#include "game/player/build_settings.h"
#include "game/social/social_auth_data.h"

namespace game {

void ApiLoading::performApiAuth(const std::optional<SocialAuthData>& social,
                                CallbackVoid callback) {
    if (!ApiOnline::hasInternetConnection()) {
        Api::Instance().authenticateOffline(std::move(callback));
        return;
    }
    Api::Instance().authenticate(social, [callback = std::move(callback)](bool success) {
        if (success) {
            ApiOnline::setOnlineMode();
            callback();
        } else {
            Api::Instance().authenticateOffline(callback);
        }
    });
}

std::vector<SocialAuthData> ApiLoading::getAuthData(const std::optional<SocialAuthData>& social) {
    std::vector<SocialAuthData> logins;
    if (social) {
        logins.push_back(*social);
    }
    logins.push_back(getDeviceInfo());
    return logins;
}

SocialAuthData ApiLoading::getDeviceInfo() {
    const std::string& id = ApiUserId::getUserDeviceId();
    SocialAuthData device;
    device.providerId = SocialAuthData::ID_DEVICE;
    device.userId = id;
    device.token = Crypto::hash64(id + BuildSettings::get().deviceIdKey);
    return device;
}

} // namespace game
