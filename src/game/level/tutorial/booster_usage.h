#pragma once

#include "engine/objects/component.h"
#include "engine/values/colour.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

namespace engine {
class Button;
}

namespace game {

class LevelScene;

// While a booster waits for its cell: darkens all but the cells that it can be used on, and says what
// it does. A press on the dark takes the booster back, which costs nothing.
class BoosterUsageTutorial final : public Component {
public:
    static BoosterUsageTutorial& show(LevelScene& scene, Booster booster);
    void hide();

private:
    void takeBack();

    Ref<LevelScene> scene_;
    Ref<Button> button_; // looks as if it could be pressed
    Colour usualShade_;
    bool ended_ = false;
};

} // namespace game
