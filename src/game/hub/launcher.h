#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_class.h"
#include "framework/fwd.h"
#include "game/fwd.h"

namespace game {

// The only thing in the first scene: wakes the game.
class Launcher final : public Component {
public:
    static void describe(ComponentClass& c);

    // What everything else relies on: storage, the waiting changes of the player, texts, the rules of
    // the board. Once a process.
    static LoadingTaskPtr getLoadingTask();

private:
    void onWake() override;
};

} // namespace game
