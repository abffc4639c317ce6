#pragma once

#include "engine/drawing/camera.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "game/board_view/basic_animation.h"
#include "game/components.h"
#include "game/devtools/solver/solver_api.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"
#include "support/engine_test.h"

#include <fmt/format.h>

#include <string>
#include <string_view>

namespace game {

// A level as players see it: the shipped board with the game behind it, on a screen of 1920 by 1080
// pixels. Around it stands what coins and beams fly to.
class LevelOnScreen : public EngineTest {
public:
    LevelOnScreen() {
        Match3Config::init();
        registerAllComponents();
        root.add<UiRoot>();
        root.add<Panel>();
        Object::create("camera", &root).add<Camera>().orthographicSize = 540;
    }
    ~LevelOnScreen() override { root.destroy(); }

    // The board is written with the top row first, as `keys` say; see level files.
    void open(std::string_view json) {
        game = ShuffleMatch3Core::createGame(*SolverApi::getLevelTask(json, {}).level);
        view = &Template::named("Board").create<BasicAnimation>(&root);
        view->scorePos = &counter({700, 400});
        view->movesLabel = &counter({-700, 200});
        view->beamsPos = &counter({-700, 200});
        view->setContentSize({view->tableWrap->width(), view->tableWrap->height()});
        game->gameRunner.setAnimation(view.get());
        game->startGame();
        game->gameRunner.startGame();
        playToEnd();
    }
    void swap(Point from, Point to) {
        game->swipe.swipe(from, to);
        playToEnd();
    }
    // To the frame in which the move has ended. Where many propellers bring special pieces, one can
    // last for two minutes; what the rules had to cut short would have gone on forever.
    void playToEnd() {
        constexpr int tenMinutes = 36000;
        for (int frame = 0; view->animation_running && frame < tenMinutes; ++frame) {
            step();
        }
        ASSERT_FALSE(view->animation_running) << "the move never ends";
        ASSERT_FALSE(game->detonation.isCutShort()) << "the board never comes to rest";
    }

    Object& root = Object::create("screen");
    std::shared_ptr<ShuffleMatch3Core> game;
    Ref<BasicAnimation> view;

private:
    Widget& counter(Vec2 place) {
        Object& object = Object::create("counter", &root);
        object.setLocalPosition({place, 0});
        return object.add<Widget>();
    }
};

} // namespace game
