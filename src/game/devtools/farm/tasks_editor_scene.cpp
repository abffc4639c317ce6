#include "game/devtools/farm/tasks_editor_scene.h"

#include "engine/objects/field_kinds.h"
#include "framework/time/each_second.h"
#include "game/devtools/farm/camera_border_debug.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/world/world_holder.h"

namespace game {

void TasksEditorScene::describe(ComponentClass& c) {
    GameScene::describe(c);
    c.required("world", &TasksEditorScene::world);
    c.optional("isTestEditor", &TasksEditorScene::isTestEditor);
}

void TasksEditorScene::onEnable() {
    EachSecond::onNextFrame(bind(this, &TasksEditorScene::initEditor));
}

void TasksEditorScene::initEditor() {
    WorldHolder& farm = WorldHolder::Instance();
    farm.loadWorld({}, isTestEditor || farm.isDebug());
    world->drawAllWorld(std::make_unique<PlayersWorldStateInfo>());
    for (CameraBorderDebug* borders : object().findAllInChildren<CameraBorderDebug>()) {
        borders->apply();
    }
}

} // namespace game
