#pragma once

#include "bootstrap/host/game_api.h"
#include "engine/frame/task.h"
#include "engine/objects/component.h"

#include <string>
#include <string_view>

namespace bootstrap {

// A scene as the services of this library want it: it covers itself while one of them waits, and shows
// short messages. A game of one scene derives its own from it and gives the services its `api`. One with
// several writes an ISkelderGameApi that outlives them.
class SkelderScene : public Component, public IGameScene, public ISceneLoadingWidget {
public:
    static void describe(ComponentClass& c);

    SkelderGameApiPtr api(std::string playerId);

    void showToast(std::string_view message) override { say(std::string(message)); }
    // Ends when the player had the time to read it, even if another message took its place.
    Task<> say(std::string message);

    ISceneLoadingWidget& loadingIndicator() override { return *this; }
    void show() override;
    void hide() override;

private:
    Ref<Object> cover_; // lies over everything, and takes all touches
    Ref<Object> toast_;
    Ref<Label> toastText_;
    int waits_ = 0;
    int messages_ = 0;
};

} // namespace bootstrap
