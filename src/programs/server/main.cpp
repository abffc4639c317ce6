// The game's server for one machine: for play, development and tests.
//
//     server [--port N] [--data FOLDER] [--one-player]
//     server confirm-purchase PLAYER PRODUCT [--data FOLDER]
//     server change-player PLAYER JSON [--data FOLDER]
//     server start-event [--data FOLDER]
//     server restore PLAYER [--data FOLDER]
//
// It takes a free port unless told one, and says where it listens. Everything lies in server.db in its
// folder, which is the game's. At each login it reads server.json there, if it exists: an object with what
// the game should know of ("promo", "pricelist", "backendEvents"). Each start makes a copy of server.db, to
// which the next one returns if it finds the file lost or damaged.
//
// With --one-player it belongs to the game that has started it. It ends when its standard input closes, so
// also when the game is killed, and it believes the game when that knows more of the player
// than it does itself. Without, it keeps the game's record aside, and "restore" lets that count.
//
// The second form stands for the store that a computer doesn't have: it confirms a purchase, also while
// the server runs, and the game delivers it. The others are for testers: they write into a player's record
// (see backend/change_player.h), and let a path of prizes begin now.
#include "backend/backend.h"
#include "backend/kept_file.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/json.h"
#include "engine/values/log.h"
#include "framework/time/time_utils.h"
#include "game/pending_actions.h"
#include "game/player/build_settings.h"
#include "game/player/game_config.h"
#include "programs/server/http_server.h"

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <functional>
#include <mutex>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>

#include <fmt/format.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

constexpr const char* Usage =
    "Usage: server [--port N] [--data FOLDER] [--one-player]\n"
    "       server confirm-purchase PLAYER PRODUCT [--data FOLDER]\n"
    "       server change-player PLAYER JSON [--data FOLDER]\n"
    "       server start-event [--data FOLDER]\n"
    "       server restore PLAYER [--data FOLDER]\n"
    "The first serves the game; with --one-player it belongs to the game that started it, and\n"
    "ends with it. The second confirms that a player has paid for a product of\n"
    "resources/prices.json. He is named by his id, or by the beginning that his profile shows.\n"
    "The third writes into his record: '{\"level\": 34}' lets him have won 34 levels,\n"
    "'{\"day\": 5}' brings his farm to its fifth day, and any other key of the record takes what\n"
    "you give it. The fourth begins a path of prizes, which the game sees at its next start. The\n"
    "last brings back a player whom the server had lost, with the record of his device.";

struct Options {
    int port = 0;
    std::string folder;
    // In place of serving. Answers why not, or nothing; then `report` tells what it has done.
    std::function<std::string(backend::Backend&, std::int64_t now)> command;
    const char* report = "";
    bool hasOnePlayer = false;
    bool wantsHelp = false;
};

Options optionsFrom(std::span<char*> words) {
    Options options;
    for (std::size_t i = 0; i < words.size();) {
        std::string_view word = words[i++];
        auto next = [&] {
            if (i == words.size()) {
                throw std::invalid_argument(Usage);
            }
            return std::string(words[i++]);
        };
        if (word == "--help" || word == "-h") {
            options.wantsHelp = true;
        } else if (word == "--port") {
            std::string port = next();
            options.port = engine::parseNumber<int>(port).value_or(0);
            if (options.port < 1 || options.port > 65535) {
                throw std::invalid_argument("\"" + port + "\" is no port");
            }
        } else if (word == "--data") {
            options.folder = next();
            if (options.folder.empty()) { // a variable that isn't set, in a script
                throw std::invalid_argument("--data needs the name of a folder");
            }
        } else if (word == "--one-player") {
            options.hasOnePlayer = true;
        } else if (word == "confirm-purchase") {
            std::string player = next();
            options.command = [player, product = next()](backend::Backend& backend, auto now) {
                return backend.confirmPurchase(player, product, now);
            };
            options.report = "Confirmed. The game delivers it when it next hears from the server.";
        } else if (word == "change-player") {
            std::string player = next();
            options.command = [player, changes = next()](backend::Backend& backend, auto) {
                return backend.changePlayer(player, changes);
            };
            options.report = "Changed. The game knows when it next hears from the server.";
        } else if (word == "start-event") {
            options.command = [](backend::Backend& backend, auto now) {
                backend.startEvent(now);
                return std::string();
            };
            options.report = "A path of prizes has begun. The game sees it at its next start.";
        } else if (word == "restore") {
            options.command = [player = next()](backend::Backend& backend, auto now) {
                return backend.restorePlayer(player, now);
            };
            options.report = "Restored. The game goes online again at its next start.";
        } else {
            throw std::invalid_argument(Usage);
        }
    }
    return options;
}

// The folder that `play --data` was given keeps its game in one below.
std::string folderOfGame(const std::string& folder) {
    std::string below = folder + "/" + std::string(game::GameConfig::GameId);
    return std::filesystem::exists(below + "/server.db") ? below : folder;
}

// A mistake in there keeps nobody from logging in.
std::string readNews(const std::string& path) {
    try {
        std::string text = engine::DiskFiles().read(path).value_or("{}");
        engine::parseJson(text);
        return text;
    } catch (const std::exception& failure) {
        engine::logError(path + ": " + failure.what());
        return "{}";
    }
}

void run(backend::Backend& backend, const Options& options) {
    std::string refusal = options.command(backend, game::TimeUtilsMS::DeviceNow());
    if (!refusal.empty()) {
        throw std::runtime_error(refusal);
    }
    fmt::print("{}\n", options.report);
}

void copy(const std::string& file) {
    try {
        backend::copyKeptFile(file);
    } catch (const std::exception& failure) {
        engine::logError(std::string("No copy of the players: ") + failure.what());
    }
}

void waitForEndOfInput() {
    char ignored[256];
    while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) {
    }
}

// After it returns no request is answered any more, though some may still come.
void serve(backend::Backend& backend, const Options& options, const std::string& file) {
    static std::mutex& oneAtATime = *new std::mutex; // the game's code knows one thread
    HttpServer server(options.port, [&backend](const std::string& path, const std::string& body) {
        std::lock_guard lock(oneAtATime);
        return backend.answer(path, body, game::TimeUtilsMS::DeviceNow());
    });
    fmt::print("http://127.0.0.1:{}\n", server.port());
    std::fflush(stdout);

    std::thread copying(copy, file);
    std::thread waiting([&] {
        if (options.hasOnePlayer) {
            waitForEndOfInput();
            server.stop();
        }
    });
    server.run();
    waiting.join();
    copying.join();
    oneAtATime.lock();
}

} // namespace

int main(int argc, char** argv) {
    try {
        Options options = optionsFrom(std::span(argv, static_cast<std::size_t>(argc)).subspan(1));
        if (options.wantsHelp) {
            fmt::print("{}\n", Usage);
            return 0;
        }
        if (options.folder.empty()) {
            engine::useDesktop(game::GameConfig::GameId);
            options.folder = engine::platform().dataFolder;
        }
        options.folder = folderOfGame(options.folder);
        umask(077); // nobody else's business
        std::string file = options.folder + "/server.db";
        if (options.command && !std::filesystem::exists(file)) {
            throw std::runtime_error("Nobody has played in " + options.folder);
        }
        std::filesystem::create_directories(options.folder);
        backend::Database database =
            options.command ? backend::joinKeptFile(file) : backend::openKeptFile(file);
        match3::ScoreData::setSignatureWords(game::BuildSettings::get().resultSignature);
        backend::Backend backend(
            database, game::allPendingActions(), game::BuildSettings::get().deviceIdKey,
            [&] { return readNews(options.folder + "/server.json"); },
            options.hasOnePlayer ? backend::LostPlayers::TakeOver
                                 : backend::LostPlayers::KeepAside);
        if (options.command) {
            run(backend, options);
        } else {
            serve(backend, options, file);
        }
    } catch (const std::exception& failure) {
        fmt::print(stderr, "{}\n", failure.what());
        return 1;
    }
    std::fflush(stdout);
    std::_Exit(0); // connections may still be open
}
