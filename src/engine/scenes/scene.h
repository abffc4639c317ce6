#pragma once

#include "engine/scenes/layout.h"

#include <exception>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// A scene on its way. Its layout joins the tree beside whatever is there already, as one root
// object; destroying that object closes the scene.
class SceneLoad {
public:
    // From 0 to 0.9 while the scene is built, then 0.9 until it woke, then 1. Asking takes the load
    // further, so that a caller may ask again within one frame, until it has to wait for a file. It
    // also goes on by itself in each frame. Throws what the load failed with.
    float progress();
    // A scene that is held back wakes in the frame after this call.
    void allowActivation() { allowed_ = true; }
    bool isDone() const;
    // The scene's root, unless it has gone again.
    const Ref<Object>& root() const { return root_; }

private:
    friend std::shared_ptr<SceneLoad> loadScene(std::string name, bool heldBack);
    friend void advanceSceneLoads();
    friend bool isSceneLoading();

    void advance();
    void check() const;

    std::unique_ptr<LayoutLoad> layout_;
    std::exception_ptr failure_;
    Ref<Object> root_;
    bool allowed_ = false;
    bool done_ = false;
};

std::shared_ptr<SceneLoad> loadScene(std::string name, bool heldBack = false);
// At once, for small games, tools and tests.
Object& openScene(std::string_view name);

// The engine loop's side: scenes that are complete and allowed to wake.
void advanceSceneLoads();
bool isSceneLoading();

} // namespace engine
