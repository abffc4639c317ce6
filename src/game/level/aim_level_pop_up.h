#pragma once

#include "engine/frame/task.h"
#include "game/scenes/pop_up.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

class ScoreAims;

// Tells for a moment what a level asks, or how it ended, and goes by itself. What is asked for flies from
// there to whoever wants it.
class AimLevelPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    enum class Mode { OpenLevel = 0, WinLevel = 4 };
    struct Params {
        std::shared_ptr<const ILevelInfoExtra> level;
        Mode status = Mode::OpenLevel;
        std::vector<std::string> icons{}; // of the first aims
        Ref<ScoreAims> aims{};            // where they are shown in the level
    };
    // The callback comes when the player goes on, however that happens.
    static void createPopUp(GameScene& parent, const Params& params, CallbackVoid onClose);

private:
    void init(const Params& params);
    Task<> closeSoon();
    void flyAims();

    Ref<Label> description_;
    std::vector<Ref<SpriteWidget>> aims_;
    Ref<ScoreAims> shownAims_;
};

} // namespace game
