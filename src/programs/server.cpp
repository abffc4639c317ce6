// The game's server for one machine: for play, development and tests.
//
//     server [--port N] [--data FOLDER]
//
// It takes a free port unless told one, says where it listens, and ends when its standard input
// closes: so also when the game that started it is killed. Everything lies in server.db in its folder,
// which is the game's. At each login it reads server.json there, if it exists: an object with what the
// game should know of ("promo", "pricelist", "backendEvents").
#include "backend/backend.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/core/time_utils.h"
#include "game/pending_actions.h"
#include "game/player/build_settings.h"
#include "game/player/game_config.h"

#include <cstdio>
#include <exception>
#include <mutex>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>

#include <fmt/format.h>
#include <httplib.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

constexpr std::size_t MaxBody = 16 << 20; // months of offline play

struct Options {
    int port = 0;
    std::string folder;
};

Options optionsFrom(std::span<char*> words) {
    Options options;
    for (std::size_t i = 0; i < words.size(); i += 2) {
        std::string_view word = words[i];
        std::string_view value = i + 1 < words.size() ? words[i + 1] : "";
        if (word == "--port" && engine::parseNumber<int>(value)) {
            options.port = *engine::parseNumber<int>(value);
        } else if (word == "--data" && !value.empty()) {
            options.folder = value;
        } else {
            throw std::invalid_argument("Usage: server [--port N] [--data FOLDER]");
        }
    }
    return options;
}

void serve(const Options& options) {
    engine::useDesktop(game::GameConfig::GameId);
    std::string folder = options.folder.empty() ? engine::platform().dataFolder : options.folder;
    umask(077); // nobody else's business

    backend::Database database(folder + "/server.db");
    backend::Backend backend(
        database, game::allPendingActions(), game::BuildSettings::get().deviceIdKey,
        [&] { return engine::DiskFiles().read(folder + "/server.json").value_or("{}"); });

    // The game's code knows one thread. Several workers still listen, since a connection that is kept
    // open holds up the one it has.
    std::mutex oneAtATime;
    httplib::Server server;
    server.set_payload_max_length(MaxBody);
    server.set_tcp_nodelay(true);
    server.set_socket_options([](int socket) { // without sharing the port with another server
        int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server.Post(".*", [&](const httplib::Request& request, httplib::Response& response) {
        std::lock_guard lock(oneAtATime);
        response.set_content(
            backend.answer(request.path, request.body, game::TimeUtilsMS::DeviceNow()),
            "text/json");
    });
    int port = options.port;
    if (port == 0) {
        port = server.bind_to_any_port("127.0.0.1");
    } else if (!server.bind_to_port("127.0.0.1", port)) {
        port = -1;
    }
    if (port <= 0) {
        throw std::runtime_error(fmt::format("Port {} is taken", options.port));
    }
    fmt::print("http://127.0.0.1:{}\n", port);
    std::fflush(stdout);

    std::thread waiting([&] {
        char ignored[256];
        while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) {
        }
        server.stop();
    });
    server.listen_after_bind();
    waiting.join();
}

} // namespace

int main(int argc, char** argv) {
    try {
        serve(optionsFrom(std::span(argv, static_cast<std::size_t>(argc)).subspan(1)));
        return 0;
    } catch (const std::exception& failure) {
        fmt::print(stderr, "{}\n", failure.what());
        return 1;
    }
}
