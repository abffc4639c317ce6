#pragma once

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"

#include <optional>
#include <string>
#include <vector>

namespace backend {

using namespace engine;

// A social network's library on a phone. It keeps the login from start to start.
struct SocialNetwork final : SocialSdk {
    bool isInitialised() override { return true; }
    std::optional<AccessToken> accessToken() override { return token; }
    Task<> logIn(std::vector<std::string>) override {
        token = AccessToken{"token of " + user, user};
        return {};
    }
    Task<GraphAnswer> request(Method, std::string, OrderedMap<std::string, std::string>) override {
        co_return GraphAnswer{
            .result = parseJson(R"({"data":[{"id":"42","name":"Ann Lee"},{"id":"9"}]})")};
    }
    void logOut() override { token.reset(); }

    // For the game that starts.
    static void connect(const std::shared_ptr<SocialNetwork>& network) {
        platform().social = network;
        std::string settings = *platform().resources->read("settings.json");
        std::string key = R"("facebookAppId": ")";
        settings.insert(settings.find(key) + key.size(), "1");
        platform().resources->replace("settings.json", settings);
    }

    std::string user = "42";
    std::optional<AccessToken> token;
};

} // namespace backend
