#include "game/scenes/scene_route.h"

#include "engine/values/log.h"

#include <exception>

namespace game {

Task<> SceneRoute::finish(GameScene& /*scene*/, SceneRoute& route, Task<bool> way,
                          CallbackSuccess callback) {
    bool hasReachedEnd = false;
    try {
        hasReachedEnd = co_await way;
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    route.isRunning_ = false;
    callback(hasReachedEnd);
}

} // namespace game
