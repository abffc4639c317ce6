#pragma once

#include "framework/signals/callbacks.h"
#include "game/player/fwd.h"

#include <optional>
#include <string>

namespace game {

// Whether the game talks to its server, and the copy of the player that it starts with when it can't.
struct ApiOnline {
    // The online mode: on from the first successful login until the process ends. Whatever needs the
    // server asks for it.
    static bool isOnline();
    static void setOnlineMode();

    // What the last check of the connection found. The first question answers true and starts a
    // check; as long as none succeeded, each further question starts another one.
    static bool hasInternetConnection();
    static bool isOnlineSync(float timeout);
    static void planNetworkCheck(float timeout);
    // Asks the server at once, and remembers a success for the life of the process.
    static void runOnlineCheck(float timeout, CallbackSuccess callback);
    static LoadingTaskPtr loadingCheckOnline();
    static bool hasNetwork();

    // The last record that came from the server, with the times of its clock.
    static std::optional<Player> offlinePlayer();
    static void setOfflinePlayer(const Player& player);
    static Player createOfflinePlayer();
};

} // namespace game
