#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/devtools/farm/camera_border_debug.h"
#include "game/devtools/farm/map_creator.h"
#include "game/devtools/farm/tasks_editor_scene.h"
#include "game/devtools/farm/tasks_one_task.h"
#include "game/devtools/farm/track_point.h"
#include "game/devtools/farm/walk_debugger.h"

namespace game {

void registerWorkshopComponents() {
    registerComponents<TasksEditorScene, WalkDebugger, TrackPoint, CameraBorder, CameraBorderDebug,
                       IsoBackingDebugger, WorldRoot, IsoId, MapTaskGroup, MapVisibilityFolder,
                       MapDayVisibility, ExportHero, TasksRoot, TasksDay, TasksOneTask,
                       TasksOneCustomTask, CustomDay>();
}

} // namespace game
