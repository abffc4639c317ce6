#pragma once

#include "bootstrap/host/game_api.h"

#include <string>
#include <utility>
#include <vector>

namespace bootstrap {

// A game that is nothing but its player, and remembers what the services let him see.
struct ScriptedGame final : ISkelderGameApi, IGameScene, ISceneLoadingWidget {
    explicit ScriptedGame(std::string player = "ann") : player(std::move(player)) {}

    IGameScene& activeScene() override { return *this; }
    ISubjectContext& context() override { return lifetime; }
    std::string playerId() const override { return player; }
    ISceneLoadingWidget& loadingIndicator() override { return *this; }
    void showToast(std::string_view message) override { toasts.emplace_back(message); }
    void show() override { ++waits; }
    void hide() override { --waits; }

    std::string player;
    ManualSubjectContext lifetime;
    std::vector<std::string> toasts;
    int waits = 0;
};

} // namespace bootstrap
