#pragma once

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_test.h"
#include "framework/loading/loading_task_list.h"
#include "game/components.h"
#include "game/devtools/player/shown_buttons.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/pop_up.h"

#include <functional>
#include <string>

// A scene over which pop-ups open as in the game:
//
//     InWorkPopUp::create(scene(), closed);
//     MessagePopUp& popUp = shown<MessagePopUp>();
class SceneTest : public UiTest {
public:
    class Ground final : public game::GameScene {};

    SceneTest() {
        clock.setStopwatchStep(0.0001); // a busy machine loads in as many frames as an idle one
        game::registerAllComponents();
        engine::registerComponents<Ground>();
        write("Ground", R"({ "template": "SceneGround", "Ground": {} })");
    }

    // Changes to another scene, if that is possible.
    template <class T = Ground> void change(const std::string& layout) {
        framework::LoadingTaskExecutor::execute(
            game::GameScene::getOpenSceneLoadingTask<T>(layout));
        arrive();
    }
    // The present one. The first opens with the first call, so layouts must be written before.
    game::GameScene& scene() {
        if (!game::GameScene::activeScene()) {
            change("Ground");
        }
        return *game::GameScene::activeScene();
    }

    // The pop-up of that class once it has arrived and stands still; nullptr if there is none.
    template <class T> T* find() {
        arrive();
        return engine::Object::findAnywhere<T>();
    }
    template <class T> T& shown() { return *engine::Ref<T>(find<T>()); }
    // Until what is on its way has come, and nothing moves any more. What can be pressed then does something.
    void arrive() {
        settle();
        play(1);
        if (engine::uiTouches().isEnabled()) {
            for (const game::ShownButton& shown : game::shownButtons()) {
                EXPECT_FALSE(game::isDeaf(shown)) << shown.touched->name();
            }
        }
    }
    // Whether it came true within so many seconds.
    bool waitFor(float seconds, const std::function<bool()>& condition) {
        for (double end = clock.gameTime() + seconds; clock.gameTime() < end;) {
            if (condition()) {
                return true;
            }
            engine::waitForLoads(); // a busy machine would still load when the time is over
            step(0.05f);
        }
        return condition();
    }

    // A layout that exists for this test only.
    void write(const std::string& name, const std::string& text) {
        engine::platform().resources->replace("layouts/" + name + ".json", text);
    }
};
