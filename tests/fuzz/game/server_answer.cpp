#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/services/platform.h"
#include "engine/services/web.h"
#include "engine/values/log.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"
#include "game/boosters/booster_manager.h"
#include "game/farm/story/task_manager.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/player/api_user_id.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/shops/coins_manager.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/pricelist_manager.h"
#include "game/social/social_auth_data.h"

#include <cstdint>
#include <cstdlib>

using namespace game;

// Whatever a server answers to the login, the game goes on, and the record that it keeps says the same
// when it is read back.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    LogCapture log;
    static ScriptedClock clock;
    static ClockScope scope(clock);
    static auto web = std::make_shared<ScriptedWeb>();
    static bool ready = false;
    if (!ready) {
        ready = true;
        platform().web = web;
        KeyValue::setPrefix("tillowmere");
        SecuredKeyValue::init(ApiUserId::getUserDeviceId());
    } else {
        LifeManager::relogin();
        Api::relogin();
    }
    std::string body(reinterpret_cast<const char*>(data), size);
    web->answer = [&](const WebRequest&) { return WebAnswer{.body = body}; };
    web->requests.clear();
    bool isLoggedIn = false;
    bool isAnswered = false;
    Api::Instance().authenticate(std::nullopt, [&](bool success) {
        isAnswered = true;
        isLoggedIn = success;
    });
    for (int i = 0; i < 20 && !isAnswered; ++i) {
        clock.pass(0.05);
        engine::runFrame(0.05f);
    }
    if (!isAnswered) {
        std::abort();
    }
    if (!isLoggedIn) {
        return 0;
    }
    LifeManager::Instance().init();
    TaskManager& tasks = TaskManager::Instance();
    tasks.init();
    for (const SerTask* task : tasks.getActiveTasks()) {
        tasks.getTaskTimer(*task);
    }
    LevelManager::Instance().playerNextLevel();
    clock.pass(1.1);
    engine::runFrame(1.1f);
    if (LifeManager::Instance().lifeQuantity() < 0 && !LifeManager::Instance().isUnlimitedLives()) {
        std::abort();
    }
    std::optional<Player> kept = ApiOnline::offlinePlayer();
    if (!kept) {
        std::abort();
    }
    if (JSONObject::read<Player>(kept->toJSON()).toJSON().ToString() != kept->toJSON().ToString()) {
        std::abort();
    }
    return 0;
}
