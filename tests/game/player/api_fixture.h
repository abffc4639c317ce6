#pragma once

#include "engine/services/platform.h"
#include "engine/services/web.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/player/api_user_id.h"
#include "game/player/player.h"
#include "game/social/social_auth_data.h"
#include "support/engine_test.h"

#include <memory>
#include <string>

namespace game {

// The game against a server whose answers a test writes down.
class ApiTest : public EngineTest {
public:
    ApiTest() { startGame(); }

    void startGame() {
        platform().web = web;
        KeyValue::setPrefix("tillowmere");
        SecuredKeyValue::init(ApiUserId::getUserDeviceId());
        web->answer = [this](const WebRequest& request) {
            bool isLogin = request.url.find("/auth/") != std::string::npos;
            return WebAnswer{.body = isLogin ? loginAnswer : answer};
        };
    }

    // The game is ended and started again, at any moment.
    void restart() {
        std::shared_ptr<Preferences> kept = platform().preferences;
        std::shared_ptr<Files> files = platform().files;
        resetProcess();
        platform().preferences = kept;
        platform().files = files;
        startGame();
    }

    static std::string record(int coins, std::int64_t serverNow) {
        return R"("player":{"playerId":"p1","coins":)" + std::to_string(coins) +
               R"(,"serverNow":)" + std::to_string(serverNow) + "}";
    }
    std::string loginAnswer =
        R"({"success":true,"pa":true,"data":{"token":"T","a_token":"A"},)" + record(10, 1000) + "}";
    std::string answer = R"({"success":true})";

    bool logIn() {
        bool isLoggedIn = false;
        Api::Instance().authenticate(std::nullopt, [&](bool success) { isLoggedIn = success; });
        settle();
        if (isLoggedIn) {
            ApiOnline::setOnlineMode();
        }
        return isLoggedIn;
    }
    JSONObject sent(std::size_t index) const { return JSONObject(web->requests.at(index).body); }
    int coins() const { return Api::Instance().currentPlayer().coins; }

    std::shared_ptr<ScriptedWeb> web = std::make_shared<ScriptedWeb>();
    Api::CallbackApi nobody = [](bool, const JSONType&, Api::ApiRequestStatus) {};
};

} // namespace game
