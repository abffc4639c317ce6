#include "programs/play/game.h"

#include "engine/scenes/scene.h"
#include "engine/services/platform.h"
#include "engine/services/web.h"
#include "game/components.h"
#include "game/player/game_config.h"
#include "programs/play/server_process.h"

#include <optional>
#include <stdexcept>

using namespace engine;
using game::GameConfig;

int playGame(GameOptions options) {
    useDesktop(GameConfig::GameId);
    // It starts while the window opens.
    std::optional<ServerProcess> ownServer;
    if (!options.server && !options.isOffline) {
        ownServer.emplace(platform().dataFolder);
    }
    options.window.title = "The farm";
    return runInWindow(options.window, [&] {
        if (options.isOffline) {
            platform().web = std::make_shared<ScriptedWeb>(); // which reaches nobody
        }
        if (!GameConfig::setServer(ownServer ? ownServer->address() : options.server)) {
            throw std::invalid_argument(*options.server + " is no address of a server: only this "
                                                          "machine is asked without https");
        }
        game::registerAllComponents();
        openScene("Launcher");
    });
}
