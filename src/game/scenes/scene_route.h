#pragma once

#include "engine/frame/task.h"
#include "framework/signals/callbacks.h"
#include "game/scenes/game_scene.h"

namespace game {

// A way that the player is led over a scene, from pop-up to pop-up, until it is known whether he has
// reached the end:
//
//     void BuyBoosterRoute::startBuyBoosterRoute(Booster booster, CallbackSuccess callback) {
//         start([=, this] { return buy(booster); }, std::move(callback));
//     }
//     Task<bool> BuyBoosterRoute::buy(Booster booster) {
//         ...
//     }
//
// Each run answers once, and not at all when the scene goes. While one runs, another is answered false
// at once.
class SceneRoute {
public:
    explicit SceneRoute(GameScene& scene) : scene_(scene) {}
    SceneRoute(const SceneRoute&) = delete;
    SceneRoute& operator=(const SceneRoute&) = delete;

protected:
    GameScene& scene() const { return scene_; }

    template <class Way> void start(const Way& way, CallbackSuccess callback) {
        if (isRunning_) {
            callback(false);
            return;
        }
        isRunning_ = true;
        finish(scene_, *this, way(), std::move(callback));
    }

private:
    static Task<> finish(GameScene& scene, SceneRoute& route, Task<bool> way,
                         CallbackSuccess callback);

    GameScene& scene_;
    bool isRunning_ = false;
};

} // namespace game
