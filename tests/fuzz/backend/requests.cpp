#include "backend/backend.h"
#include "engine/values/log.h"
#include "framework/storage/crypto.h"
#include "game/pending_actions.h"

#include <cstdint>
#include <cstdlib>

using namespace backend;

namespace {

struct Server {
    Database database{":memory:"};
    Backend backend{database, allPendingActions(), "key"};
    JSONObject login{R"({"auth":{"idDevice":{"user":"mb-1","token":")" + Crypto::hash64("mb-1key") +
                     R"("}}})"};
    JSONObject answer{ask("/auth/", login)};
    std::string player = *answer.getObject("player")->getString("playerId");
    std::string token = *answer.getObject("data")->getString("token");

    JSONObject ask(const std::string& path, const JSONObject& body) {
        return JSONObject(backend.answer(path, body.ToString(), 1'700'000'000'000));
    }
};

} // namespace

// Whatever a player sends, after "/path/", reaches the server, which stays up and lets him in again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    LogCapture log;
    static Server server;
    std::string text(reinterpret_cast<const char*>(data), size);
    std::size_t start = std::min(text.find('{'), size);
    JSONObject body(text.substr(start));
    body.set("playerId", server.player);
    body.set("token", server.token);
    server.ask(text.substr(0, start), body);

    JSONObject again = server.ask("/auth/", server.login);
    if (!again.getBool("success") || !again.getBool("pa") ||
        *again.getObject("player")->getString("playerId") != server.player) {
        std::abort();
    }
    return 0;
}
