#include "game/player/api_online.h"

#include "engine/services/device.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/loading/loading_task.h"
#include "framework/storage/secured_key_value.h"
#include "framework/time/time_utils.h"
#include "game/player/api.h"
#include "game/player/api_user_id.h"
#include "game/player/game_config.h"
#include "game/player/player.h"

namespace game {

namespace {

constexpr const char* STORAGE_PLAYER = "off_player";

struct Connection {
    bool isOnlineMode = false;
    bool isChecked = false;
    bool hasSucceeded = false;
    bool isPlannedCheckRunning = false;
};
ProcessValue<Connection> connection;

} // namespace

bool ApiOnline::isOnline() { return connection->isOnlineMode; }

void ApiOnline::setOnlineMode() {
    logInfo("[ONLINE] entering online mode");
    connection->isOnlineMode = true;
}

bool ApiOnline::hasInternetConnection() { return isOnlineSync(Api::SHORT_TIMEOUT); }

bool ApiOnline::isOnlineSync(float timeout) {
    bool known = connection->isChecked ? connection->hasSucceeded : true;
    if (!connection->isChecked || !connection->hasSucceeded) {
        planNetworkCheck(timeout);
    }
    return known;
}

void ApiOnline::planNetworkCheck(float timeout) {
    if (!hasNetwork()) {
        connection->isChecked = true;
        return;
    }
    if (connection->isPlannedCheckRunning) {
        return;
    }
    connection->isPlannedCheckRunning = true;
    runOnlineCheck(timeout, [](bool) { connection->isPlannedCheckRunning = false; });
}

void ApiOnline::runOnlineCheck(float timeout, CallbackSuccess callback) {
    Api::Instance().apiPing(timeout, [callback = std::move(callback)](bool success) {
        connection->isChecked = true;
        if (success) {
            connection->hasSucceeded = true;
            logInfo("[ONLINE] network ready");
        }
        callback(success);
    });
}

LoadingTaskPtr ApiOnline::loadingCheckOnline() {
    return LoadingTaskSimple::create([](CallbackVoid done) {
        runOnlineCheck(Api::SHORT_TIMEOUT, [done = std::move(done)](bool) { done(); });
    });
}

bool ApiOnline::hasNetwork() { return platform().device->isNetworkReachable(); }

std::optional<Player> ApiOnline::offlinePlayer() {
    return SecuredKeyValue::read<Player>(GameConfig::keyOfServer(STORAGE_PLAYER), std::nullopt,
                                         ApiUserId::getUserDeviceId());
}

void ApiOnline::setOfflinePlayer(const Player& player) {
    SecuredKeyValue::write(GameConfig::keyOfServer(STORAGE_PLAYER), player,
                           ApiUserId::getUserDeviceId());
}

Player ApiOnline::createOfflinePlayer() {
    Player player;
    player.playerId = ApiUserId::getUserDeviceId();
    player.isLocalTime = true;
    player.isMe = true;
    player.created = player.previousLaunch = player.lastUpdateTime = TimeUtilsMS::Now();
    return player;
}

} // namespace game
