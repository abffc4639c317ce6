/*
 * Registers the farm's component classes with the engine in two groups, first those of the map
 * together with the orders car's hero, then those of the story. The barn and the factory have
 * registering functions of their own, so their classes don't belong in these lists.
 */
#include "game/farm/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/map/building_timer.h"
#include "game/farm/map/building_ui_panel.h"
#include "game/farm/map/editing_arrow.h"
#include "game/farm/map/iso_backing.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/map_background_sound.h"
#include "game/farm/map/text_timer.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/orders_car_hero_3d.h"
#include "game/farm/story/chest_coins_pop_up.h"
#include "game/farm/story/choose_decor_pop_up.h"
#include "game/farm/story/complete_day_pop_up.h"
#include "game/farm/story/dialog_phrase_typer.h"
#include "game/farm/story/floating_dialog_viewer.h"
#include "game/farm/story/main_dialog_viewer.h"
#include "game/farm/story/new_day_pop_up.h"
#include "game/farm/story/some_time_later_viewer.h"
#include "game/farm/story/speed_up_pop_up.h"
#include "game/farm/story/star_fly_animation.h"
#include "game/farm/story/stars_quantity_autoupdate.h"
#include "game/farm/story/task_pop_up.h"
#include "game/farm/story/task_pop_up_one_row.h"
#include "game/farm/story/tasks_action_viewer.h"

namespace game {

void registerFarmComponents() {
    // The classes are template arguments, so a name that no header above declares stops the build.
    // A class that is merely forgotten here causes no such error, so add it along with its
    // include.
    registerComponents<WorldRenderer, IsoInput, IsoBacking, IsoTransform, IsoTransform3D,
                       MapBackgroundSound, OrdersCarHero3D, BuildingTimer, BuildingUIPanel,
                       EditingArrow, TextTimer>();
    // The story's dialogs, pop-ups and star displays are kept in a call of their own, which
    // follows the grouping of the includes.
    registerComponents<TasksActionViewer, FloatingDialogViewer, MainDialogViewer, DialogPhraseTyper,
                       SomeTimeLaterViewer, ChestCoinsPopUp, ChooseDecorPopUp, TaskPopUp,
                       TaskPopUpOneRow, SpeedUpPopUp, CompleteDayPopUp, NewDayPopUp,
                       StarFlyAnimation, StarsQuantityAutoupdate>();
}

} // namespace game
