#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/scenes/template.h"
#include "framework/loading/loading_task.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/farm/fwd.h"
#include "game/farm/map/building_ui.h"
#include "game/farm/world/ser_world.h"
#include "game/farm/world/world_state_info.h"

#include <map>
#include <memory>
#include <vector>

namespace game {

class BuildingBase;
class BuildingUIPanel;
class IsoBacking;
class IsoInput;
class WorldHerosController;

// Shows somebody's farm. What is drawn is a copy of the world, whose groups are in the states that the
// farm's tasks gave them. It is drawn in small pieces while the loading screen goes on moving.
//
// Through it tasks, dialogs and characters find what stands on the map, and change it: see SerGroup.
class WorldRenderer final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<UTweenManager> tween; // moves everything on the map
    Ref<IsoInput> input;
    Ref<IsoBacking> baker;
    Ref<Object> worldUIRoot; // timers, arrows and labels, in the map's space
    Template timerPrefab;
    Template editingArrowPrefab;
    Template farmNamePrefab;
    Ref<BuildingUIPanel> builderUiRoot;
    bool noLevelUp = false; // when a building's widget closes

    LoadingTaskPtr getDrawAllWorldLoadingTask(std::unique_ptr<const IWorldStateInfo> worldState);
    // The same at once, while everything else stands still.
    void drawAllWorld(std::unique_ptr<const IWorldStateInfo> worldState);
    // Nothing is left of what was drawn, nor of who lived there; another farm can be drawn then.
    void destroyWorld();
    const IWorldStateInfo& worldState() const { return *worldState_; }
    bool isDrawn() const { return isDrawn_; }
    SerWorld* world() const { return world_.get(); }

    WorldHerosController& heroesController() { return *heroesController_; }

    // Shows a group and all that belongs to it: draws what isn't there yet.
    void drawGroup(SerGroup& group, bool animated, AnimationType type, bool redraw);
    // Does nothing if it is there.
    void drawObject(SerObject& object);
    // The group with these states, shown if it was hidden; null when there is none.
    SerGroup* getStateGroup(std::string_view statesGroupId);
    SerObject* getIsoById(std::string_view id) const;
    SerObject* getDrawnClickActionObject(int autoId) const;
    std::vector<SerObject*> drawnClickActionObjects() const;

    const std::vector<Ref<BuildingBase>>& renderedBuildings() const { return renderedBuildings_; }
    void addBuilding(BuildingBase& building);

    // Selects a building, or none, and shows what the player can do with it. A tap on anything that
    // doesn't want it selects none.
    void setActiveBuilding(BuildingBase* building, BuildingUIType type);
    BuildingBase* activeBuilding() const { return activeBuilding_.get(); }
    BuildingUI* activeBuildingUI() const { return activeBuildingUI_.get(); }
    void onWindowOpened() { setActiveBuilding(nullptr, BuildingUIType::None); }
    // Whether there is a widget, which needs the lower part of the screen for itself.
    Signal<bool> signalHideSceneUI;

    // What belongs to the day: dark land, things that go, how far the camera may look.
    void setDayId(int day);

private:
    void onWake() override;
    void onStart() override;
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;

    Task<> drawAllWorldAsync(CallbackPercents percents);
    void prepareToDrawWorld();
    void finishWorldDrawing();
    Task<> drawGroupAsync(SerGroup& group);
    // Whether it made the group's object.
    bool drawInternalPartOfGroup(SerGroup& group, bool animated, AnimationType type, bool redraw);
    void drawBakedGroup(SerGroup& group);
    void makeTappable(SerObject& object, IsoTransform& place);
    void drawTimers();
    BuildingUI* createBuildingUI(BuildingUIType type);

    std::unique_ptr<const IWorldStateInfo> worldState_;
    std::unique_ptr<SerWorld> world_;
    std::shared_ptr<WorldHerosController> heroesController_;
    Task<> living_; // of those whom it controls
    std::map<int, SerObject*> drawnClickActionObjects_;
    std::vector<Ref<BuildingBase>> renderedBuildings_;
    Ref<BuildingBase> activeBuilding_;
    Ref<BuildingUI> activeBuildingUI_;
    CallbackVoid onObjectDrawn_;
    int dayId_ = -1;
    bool isDrawn_ = false;
};

} // namespace game
