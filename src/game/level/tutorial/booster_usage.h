#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

namespace game {

class LevelScene;

// While a booster waits for its cell: darkens all but the cells that it can be used on, and says what
// it does. A press on the dark takes the booster back, which costs nothing.
class TableTutorial_BoosterUsage final : public Component {
public:
    static TableTutorial_BoosterUsage& showUsageTutorial(LevelScene& scene, Booster booster);
    void hide();

private:
    void onDestroy() override;
    void takeBack();

    Ref<LevelScene> scene_;
    Ref<Panel> lifted_;
    bool ended_ = false;
};

} // namespace game
