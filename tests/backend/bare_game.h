#pragma once

#include "backend/backend.h"
#include "engine/services/web.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"
#include "framework/time/time_utils.h"
#include "game/player/api_loading.h"
#include "game/player/api_online.h"
#include "game/player/api_pending_actions.h"
#include "game/player/api_user_id.h"
#include "game/social/social_auth_data.h"

#include <functional>
#include <string>

// The game without its scenes: a player's record, its changes, and the server's client.
namespace backend {

using Pass = std::function<void(double seconds)>;

inline void logIn(const Pass& pass) {
    bool isDone = false;
    ApiOnline::runOnlineCheck(
        8, [&](bool) { ApiLoading::performApiAuth(std::nullopt, [&] { isDone = true; }); });
    while (!isDone) {
        pass(0.5);
    }
}

// After platform() has its files, preferences and network.
inline void startBareGame(const Pass& pass) {
    KeyValue::setPrefix("tillowmere");
    SecuredKeyValue::init(ApiUserId::getUserDeviceId());
    ApiPendingActions::Instance().init();
    logIn(pass);
}

inline std::string answer(Backend& server, const engine::WebRequest& request) {
    std::string path = request.url.substr(0, request.url.find('?'));
    return server.answer(path, request.body, TimeUtilsMS::DeviceNow());
}

} // namespace backend
