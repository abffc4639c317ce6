#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/story/chest_coins_pop_up.h"
#include "game/farm/story/choose_decor_pop_up.h"
#include "game/farm/story/complete_day_pop_up.h"
#include "game/farm/story/dialog_phrase_typer.h"
#include "game/farm/story/floating_dialog_viewer.h"
#include "game/farm/story/main_dialog_viewer.h"
#include "game/farm/story/map_new_task.h"
#include "game/farm/story/new_day_pop_up.h"
#include "game/farm/story/some_time_later_viewer.h"
#include "game/farm/story/speed_up_pop_up.h"
#include "game/farm/story/star_fly_animation.h"
#include "game/farm/story/stars_quantity_autoupdate.h"
#include "game/farm/story/task_pop_up.h"
#include "game/farm/story/task_pop_up_one_row.h"
#include "game/farm/story/tasks_action_viewer.h"

namespace game {

void registerFarmStoryComponents() {
    registerComponents<TasksActionViewer, FloatingDialogViewer, MainDialogViewer, DialogPhraseTyper,
                       SomeTimeLaterViewer, ChestCoinsPopUp, ChooseDecorPopUp, TaskPopUp,
                       TaskPopUpOneRow, SpeedUpPopUp, CompleteDayPopUp, NewDayPopUp, MapNewTask,
                       StarFlyAnimation, StarsQuantityAutoupdate>();
}

} // namespace game
