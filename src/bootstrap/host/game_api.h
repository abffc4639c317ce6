#pragma once

#include "bootstrap/fwd.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/subject_context.h"

#include <string>
#include <string_view>

// What a game tells the services of this library about itself. They know nothing else of it.

namespace bootstrap {

// Covers the scene while a service waits for something. Each `show` has its `hide`.
class ISceneLoadingWidget {
public:
    virtual ~ISceneLoadingWidget() = default;
    virtual void show() = 0;
    virtual void hide() = 0;
};

class IGameScene {
public:
    virtual ~IGameScene() = default;
    virtual ISceneLoadingWidget& loadingIndicator() = 0;
    // A short message over the scene.
    virtual void showToast(std::string_view message) = 0;
};

// The services keep it alive.
class ISkelderGameApi {
public:
    virtual ~ISkelderGameApi() = default;
    // The scene in front, which may be another one after each wait.
    virtual IGameScene& activeScene() = 0;
    // The services end with it: a game releases it when another player comes.
    virtual ISubjectContext& context() = 0;
    virtual std::string playerId() const = 0;
};

// Covers the scene in front until the answer is called. If another scene has come by then, that one is
// left as it is: it may wait for something itself.
CallbackVoid coverScene(const SkelderGameApiPtr& api);

} // namespace bootstrap
