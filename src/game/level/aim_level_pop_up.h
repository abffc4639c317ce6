#pragma once

#include "engine/frame/task.h"
#include "game/scenes/pop_up.h"

#include <memory>

namespace game {

// Tells for a moment what a level asks, or how it ended, and goes by itself.
class AimLevelPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    enum class Mode { OpenLevel = 0, Quit = 3, WinLevel = 4 };
    struct Params {
        std::shared_ptr<const ILevelInfoExtra> level;
        Mode status = Mode::OpenLevel;
    };
    // The callback comes when the player goes on, however that happens.
    static bool createPopUp(GameScene& parent, const Params& params, CallbackVoid onClose);

private:
    void init(const Params& params);
    Task<> closeSoon();

    Ref<Label> description_;
};

} // namespace game
