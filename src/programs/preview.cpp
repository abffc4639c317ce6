// Shows one layout by itself, for those who draw it:
//
//     preview MessagePopUp
//     preview MessagePopUp --screenshot picture.png --frames 120 --size 1280x720
//
// The farm, "FarmMap", is shown as it is after --day N of the quest line.
//
// --resources FOLDER puts another folder of layouts, pictures and texts before the game's own.
#include "engine/drawing/camera.h"
#include "engine/scenes/template.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/panel.h"
#include "engine/values/text.h"
#include "framework/services/loading/loading_task_list.h"
#include "game/components.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/farm/map/world_renderer.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/pop_up.h"
#include "window/window.h"

#include <cstdio>
#include <exception>
#include <string>
#include <string_view>

using namespace engine;

namespace {

// What pop-ups lie over, so that their buttons work as in the game.
class PreviewScene final : public game::GameScene {};

constexpr const char* previewScene = R"({
    "template": "SceneGround",
    "PreviewScene": {},
    "children": [{
        "SpriteWidget": { "sprite": "backgrounds/meadow", "width": 2400, "height": 1080, "depth": -9 }
    }]
})";

// Whether the layout's root has a component of that kind.
template <class T> bool isA(const std::string& layout) {
    Object& shelf = Object::create("asleep");
    shelf.setActive(false);
    bool found = Template::named(layout).create(&shelf).find<T>() != nullptr;
    shelf.destroy();
    return found;
}

void showPopUp(const std::string& layout) {
    framework::LoadingTaskExecutor::execute(
        game::GameScene::getOpenSceneLoadingTask<PreviewScene>("PreviewScene", {}, [layout] {
            game::PopUp::openPopUp<game::PopUp>(*game::GameScene::activeScene(), layout);
        }));
}

void showPart(const std::string& layout, int day) {
    Object& ground = Object::create("ground");
    Object& shown = Template::named(layout).create(&ground);
    if (!shown.findInChildren<UiRoot>(Search::All)) {
        ground.add<UiRoot>();
    }
    if (!Object::findAnywhere<Camera>()) {
        Object::create("camera", &ground).add<Camera>().orthographicSize = 540;
    }
    if (auto* map = shown.findInChildren<game::WorldRenderer>()) {
        game::showFarmOnDay(*map, day);
    }
}

void show(const std::string& layout, int day) {
    platform().resources->replace("layouts/PreviewScene.json", previewScene);
    registerComponents<PreviewScene>();
    Template::named("GlobalIconStorage").create();
    if (isA<game::PopUp>(layout)) {
        showPopUp(layout);
    } else if (isA<game::GameScene>(layout)) {
        framework::LoadingTaskExecutor::execute(
            game::GameScene::getOpenSceneLoadingTask<game::GameScene>(layout));
    } else {
        showPart(layout, day);
    }
}

} // namespace

int main(int argc, char** argv) {
    try {
        WindowOptions options = takeWindowOptions(argc, argv);
        std::string resources;
        int day = 0;
        while (argc >= 4) {
            std::string_view option = argv[argc - 2];
            if (option == "--resources") {
                resources = argv[argc - 1];
            } else if (option == "--day") {
                day = parseNumber<int>(argv[argc - 1]).value_or(0);
            } else {
                break;
            }
            argc -= 2;
        }
        if (argc != 2) {
            std::fputs("Usage: preview LAYOUT [--resources FOLDER] [--day N] [--screenshot FILE] "
                       "[--frames "
                       "N] [--size WxH]\n",
                       stderr);
            return 1;
        }
        std::string layout = argv[1];
        options.title = layout;
        return runInWindow(options, [&] {
            if (!resources.empty()) {
                platform().resources->putFirst(resources);
            }
            game::registerAllComponents();
            show(layout, day);
        });
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
