#include "game/farm/map/world_renderer.h"

#include "engine/drawing/renderer.h"
#include "engine/objects/field_kinds.h"
#include "framework/loading/loading_timer.h"
#include "framework/time/each_second.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/buildings.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/building_ui_panel.h"
#include "game/farm/map/iso_backing.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/map_click.h"
#include "game/farm/map/map_config.h"
#include "game/farm/map/map_sprite_animation.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/farm/world/world_holder.h"

#include <fmt/format.h>

#include <utility>

namespace game {

void WorldRenderer::describe(ComponentClass& c) {
    c.required("tween", &WorldRenderer::tween);
    c.required("input", &WorldRenderer::input);
    c.required("baker", &WorldRenderer::baker);
    c.required("worldUIRoot", &WorldRenderer::worldUIRoot);
    c.required("timerPrefab", &WorldRenderer::timerPrefab);
    c.required("editingArrowPrefab", &WorldRenderer::editingArrowPrefab);
    c.required("farmNamePrefab", &WorldRenderer::farmNamePrefab);
    c.optional("builderUiRoot", &WorldRenderer::builderUiRoot);
    c.optional("noLevelUp", &WorldRenderer::noLevelUp);
}

void WorldRenderer::onWake() { heroesController_ = std::make_shared<WorldHerosController>(*this); }

void WorldRenderer::onStart() {
    input->signalUnhadledClick.AddListener(bind(this, &WorldRenderer::onWindowOpened));
}

void WorldRenderer::onEnable() {
    TaskManager::Instance().signalOnNewDay.AddListener(bind(this, &WorldRenderer::setDayId));
}

void WorldRenderer::onDisable() {
    TaskManager::Instance().signalOnNewDay.RemoveListener(bind(this, &WorldRenderer::setDayId));
}

// Whoever still holds a group or a thing of the map must not find it any more.
void WorldRenderer::onDestroy() { isDrawn_ = false; }

LoadingTaskPtr
WorldRenderer::getDrawAllWorldLoadingTask(std::unique_ptr<const IWorldStateInfo> worldState) {
    worldState_ = std::move(worldState);
    return std::make_shared<LoadingTaskCoroutineSimple>(
        [this](CallbackPercents percents) { return drawAllWorldAsync(percents); }, this);
}

Task<> WorldRenderer::drawAllWorldAsync(CallbackPercents percents) {
    if (isDrawn_) {
        co_return;
    }
    co_await nextFrame();
    prepareToDrawWorld();
    co_await LoadingTimer::makeAPause();

    int groups = 0;
    onObjectDrawn_ = [=, &groups, count = static_cast<int>(world_->root->childGroups.size())] {
        percents(100 * ++groups / (count + 1));
    };
    Task<> drawing = drawGroupAsync(*world_->root);
    co_await drawing;
    onObjectDrawn_ = {};
    finishWorldDrawing();
}

void WorldRenderer::drawAllWorld(std::unique_ptr<const IWorldStateInfo> worldState) {
    if (!isDrawn_) {
        worldState_ = std::move(worldState);
        prepareToDrawWorld();
        drawGroup(*world_->root, false, AnimationType::Simplified, true);
        finishWorldDrawing();
    }
}

void WorldRenderer::prepareToDrawWorld() {
    const std::vector<CompletedTask>& completed = worldState_->getPlayerInfo().completedTasks;
    world_ = WorldHolder::Instance().createWorld(completed);
    world_->worldRenderer = this;
    world_->heroSpawningPoints = WorldHolder::Instance().getHeroSpawningPoints(completed);
}

void WorldRenderer::finishWorldDrawing() {
    if (worldState_->isWorldUIAllowed()) {
        drawTimers();
    }
    input->setBorders(world_->cameraBorder);
    setDayId(TaskManager::Instance().getCurrentDayId());
    heroesController_->initMainHero();
    living_ = heroesController_->live();
    living_.endWith(*this);
    isDrawn_ = true;
}

void WorldRenderer::destroyWorld() {
    if (!std::exchange(isDrawn_, false)) {
        return;
    }
    setActiveBuilding(nullptr, BuildingUIType::None);
    input->followTransform(nullptr);
    living_.end();
    heroesController_->destroy();
    world_->root->groupTransform->destroy();
    for (Object* sign : std::vector(worldUIRoot->children())) {
        sign->destroy();
    }
    baker->clear();
    drawnClickActionObjects_.clear();
    renderedBuildings_.clear();
    dayId_ = -1;
    // Who asked for this may be a thing of the map himself.
    EachSecond::onNextFrame(
        [world = std::shared_ptr<SerWorld>(std::move(world_)),
         heroes = std::exchange(heroesController_, std::make_shared<WorldHerosController>(*this))] {
        });
}

// Groups within the root are the pieces in which the map appears.
Task<> WorldRenderer::drawGroupAsync(SerGroup& group) {
    if (!drawInternalPartOfGroup(group, false, AnimationType::Simplified, true)) {
        co_return;
    }
    for (const auto& child : group.childGroups) {
        Task<> drawing = drawGroupAsync(*child);
        co_await drawing;
        if (&group == world_->root.get()) {
            onObjectDrawn_();
        }
        co_await LoadingTimer::makeAPause();
    }
    for (const auto& object : group.childObjects) {
        drawObject(*object);
        co_await LoadingTimer::makeAPause();
    }
    group.ensureVisible(false, false, AnimationType::Simplified);
}

void WorldRenderer::drawGroup(SerGroup& group, bool animated, AnimationType type, bool redraw) {
    if (!drawInternalPartOfGroup(group, animated, type, redraw)) {
        return;
    }
    for (const auto& child : group.childGroups) {
        drawGroup(*child, false, AnimationType::Simplified, true);
    }
    for (const auto& object : group.childObjects) {
        drawObject(*object);
    }
    group.ensureVisible(animated, false, type);
}

bool WorldRenderer::drawInternalPartOfGroup(SerGroup& group, bool animated, AnimationType type,
                                            bool redraw) {
    if (group.bakeGroup) {
        drawBakedGroup(group);
        return false;
    }
    if (group.groupTransform) {
        group.ensureVisible(animated, redraw, type);
        return false;
    }
    SerGroup* parent = group.parent;
    if (group.isConditionalGroup && parent) {
        const std::string* state = parent->getCurrentState();
        if (!group.isVisibleIn(state ? *state : SerGroup::DefaultState)) {
            return false;
        }
    }
    if (parent && !parent->groupTransform) {
        drawGroup(*parent, false, AnimationType::Simplified, true);
        if (group.groupTransform) {
            return false;
        }
    }
    Object& above = parent && parent->groupTransform ? *parent->groupTransform : object();
    group.groupTransform = &Object::create(
        group.statesGroupId.empty() ? std::string("group") : group.statesGroupId, &above);
    return true;
}

void WorldRenderer::drawBakedGroup(SerGroup& group) {
    if (std::exchange(group.isBakedDrawn, true)) {
        return;
    }
    for (const auto& child : group.childGroups) {
        drawBakedGroup(*child);
    }
    for (const auto& object : group.childObjects) {
        object->bakedNode = baker->bake(*object);
    }
}

void WorldRenderer::drawObject(SerObject& object) {
    if (object.isDrawn()) {
        return;
    }
    Object& made = Object::create(object.id.empty() ? object.spriteName : object.id,
                                  object.parent->groupTransform.get());
    auto& picture = made.add<SpriteRenderer>();
    picture.sprite = MapConfig::mapSprite(object.getCurrentSpriteName());
    picture.flipX = object.flipX;
    picture.flipY = object.flipY;

    auto& place = made.add<IsoTransform>();
    place.sortingAnchor = object.sortingAnchor;
    place.setSize(object.size);
    place.setPosition(object.position);
    object.objectTransform = &place;
    if (object.parent->isBlack) {
        object.setBlack(true);
    }
    if (worldState_->areClicksAllowed()) {
        place.colliderType = object.colliderType;
        place.updateCollider();
        if (object.clickAction) {
            makeTappable(object, place);
        }
    }
    if (object.spriteAnimation) {
        auto& animation = made.add<MapSpriteAnimation>();
        animation.setFrames(*object.spriteAnimation);
        if (const std::string* state = object.getCurrentState()) {
            animation.setState(*state);
        }
    }
    if (object.building) {
        attachBuilding(object);
    }
}

void WorldRenderer::makeTappable(SerObject& object, IsoTransform& place) {
    auto& action = place.object().add<ClickAction>();
    action.myObj = &object;
    action.clickHandler = [this](SerObject& tapped, ClickActionCategory category) {
        heroesController_->onObjectClick(tapped, category);
    };
    place.clickActionCache = &action;
    if (object.clickAction->autoId > 0) {
        drawnClickActionObjects_[object.clickAction->autoId] = &object;
    }
    auto hasDecorToChange = [&object](IsoTransform&) {
        return TaskManager::Instance().getChangeVariationTask(object) != nullptr;
    };
    place.longClickHandler = [&object](IsoTransform&) {
        const SerTask* task = TaskManager::Instance().getChangeVariationTask(object);
        TasksActionViewer* viewer = TasksActionViewer::Instance();
        if (task && viewer) {
            viewer->showChangeVariationForTask(*task, [](bool) {});
        }
        return task && viewer;
    };
    place.touchStartHandler = [&object, hasDecorToChange](IsoTransform& touched) {
        if (hasDecorToChange(touched)) {
            object.createEditingArrow();
        }
        return true;
    };
    place.touchEndHandler = [&object](IsoTransform&) {
        object.removeEditingArrow();
        return true;
    };
}

void WorldRenderer::addBuilding(BuildingBase& building) {
    renderedBuildings_.emplace_back(&building);
}

void WorldRenderer::drawTimers() {
    const std::vector<CompletedTask>& completed = worldState_->getPlayerInfo().completedTasks;
    for (const auto& [id, timer] : WorldHolder::Instance().getTimerGroups(completed)) {
        if (SerGroup* group = getStateGroup(id)) {
            group->showTimer(timer);
        }
    }
}

SerGroup* WorldRenderer::getStateGroup(std::string_view statesGroupId) {
    if (!world_) {
        return nullptr;
    }
    auto found = world_->stateGroups.find(statesGroupId);
    if (found == world_->stateGroups.end()) {
        return nullptr;
    }
    drawGroup(*found->second, false, AnimationType::Simplified, true);
    return found->second;
}

SerObject* WorldRenderer::getIsoById(std::string_view id) const {
    if (!world_) {
        return nullptr;
    }
    auto found = world_->idObjects.find(id);
    return found == world_->idObjects.end() ? nullptr : found->second;
}

SerObject* WorldRenderer::getDrawnClickActionObject(int autoId) const {
    auto found = drawnClickActionObjects_.find(autoId);
    return found == drawnClickActionObjects_.end() ? nullptr : found->second;
}

std::vector<SerObject*> WorldRenderer::drawnClickActionObjects() const {
    std::vector<SerObject*> objects;
    for (const auto& [id, object] : drawnClickActionObjects_) {
        objects.push_back(object);
    }
    return objects;
}

void WorldRenderer::setDayId(int day) {
    if (world_ && std::exchange(dayId_, day) != day) {
        world_->root->setDayId(day);
        world_->graph->setDay(day);
        input->setDay(day);
    }
}

} // namespace game
