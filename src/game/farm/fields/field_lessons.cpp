#include "game/farm/fields/field_lessons.h"

#include "engine/values/log.h"
#include "framework/texts/translation.h"
#include "game/farm/fields/field_building.h"
#include "game/farm/fields/field_speed_up_widget.h"
#include "game/farm/fields/field_start_growing_widget.h"
#include "game/farm/fields/fields_manager.h"
#include "game/farm/map/find_building.h"
#include "game/farm/map/product_draggable_icon.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/lesson_stage.h"
#include "game/scenes/tutorial/lesson_step.h"
#include "game/scenes/widgets/candy_button.h"

#include <cmath>
#include <string>

namespace game {

namespace {

using Can = bool (FieldBuilding::*)() const;

constexpr float nearTheFields = 0.7f;

// The one that the player has chosen, or the first.
const FieldBuilding* nextField(const WorldRenderer& map, Can can) {
    const FieldBuilding* next = nullptr;
    for (const Ref<BuildingBase>& building : map.renderedBuildings()) {
        auto* field = dynamic_cast<FieldBuilding*>(building.get());
        if (field && (field->*can)() && (!next || field->isSelected())) {
            next = field;
        }
    }
    return next;
}

// From the first field to the middle of the view, so that all fields lie below the heroine.
void showBesideTheHeroine(IsoInput& view, const FieldBuilding& field) {
    constexpr Vec2 toTheMiddle{-1.4f, 1.9f};
    view.setCameraPosition(field.parent->screenPosition().xy() + toTheMiddle, true);
}

// In a narrow window they don't all fit, and during a lesson nobody can pull at the map.
void followTo(const FieldBuilding& field, IsoInput& view) {
    constexpr float edge = 0.8f; // in shares of half the view
    Box seen = view.getCameraSize();
    float aside = std::abs(field.parent->screenPosition().x - seen.centre().x);
    if (aside > edge * seen.width() / 2) {
        showBesideTheHeroine(view, field);
    }
}

// What the selected field offers, once it has slid up.
template <class T> const Object* offered(const WorldRenderer& map) {
    const BuildingUI* offer = map.activeBuildingUI();
    const T* found = offer ? offer->object().findInChildren<T>() : nullptr;
    return found ? &found->object() : nullptr;
}

Task<bool> work(
    ChooseLevelScene& hub, Can can, std::string text, std::function<const Object*()> dragFrom,
    std::function<const Object*()> press = [] { return nullptr; },
    std::function<bool()> isEnough = [] { return false; }) {
    const WorldRenderer& map = *hub.worldRenderer;
    const FieldBuilding* first = nextField(map, can);
    if (!first) {
        bool hasFields = findBuilding<FieldBuilding>(map) != nullptr; // and nothing is left to do
        if (!hasFields) {
            logWarning("Can't focus on Field 0");
        }
        co_return hasFields;
    }
    LessonStage stage(hub, {.zoomLevel = nearTheFields, .isClickAllowed = [can](IsoTransform& at) {
                                auto* field = at.object().find<FieldBuilding>();
                                return field && (field->*can)();
                            }});
    showBesideTheHeroine(*map.input, *first);
    auto target = [&map, can, press] {
        const FieldBuilding* next = nextField(map, can);
        const Object* button = press();
        return button ? button : next ? &next->object() : nullptr;
    };
    Task<bool> working =
        teach(hub, {.text = std::move(text),
                    .target = target,
                    .isDone = [&map, can, isEnough] { return isEnough() || !nextField(map, can); },
                    .dragFrom = std::move(dragFrom)});
    while (working.isRunning()) {
        const FieldBuilding* next = nextField(map, can);
        if (next && !map.activeBuildingUI()) {
            followTo(*next, *map.input);
        }
        co_await nextFrame();
    }
    co_return working.isDone() && working.result();
}

// Lets a switch be on for as long as this lives.
class Switched {
public:
    explicit Switched(bool& value) : value_(value) { value_ = true; }
    ~Switched() { value_ = false; }
    Switched(const Switched&) = delete;
    Switched& operator=(const Switched&) = delete;

private:
    bool& value_;
};

} // namespace

Task<bool> FieldLessons::plant(ChooseLevelScene& hub) {
    Switched onlyWheat(FieldStartGrowingWidget::hideLockedItems);
    Task<bool> planting =
        work(hub, &FieldBuilding::canStartGrowing,
             Translation::_("Tap a field and drag wheat over all fields to plant them"),
             [&hub] { return offered<ProductDraggableIcon>(*hub.worldRenderer); });
    co_return co_await planting;
}

Task<bool> FieldLessons::speedUp(ChooseLevelScene& hub) {
    Switched forNothing(FieldSpeedUpWidget::tutorialMode);
    Task<bool> waiting = work(
        hub, &FieldBuilding::canSpeedUp,
        Translation::_("It will take some time to grow. Let's speed the time up"),
        [] { return nullptr; }, [&hub] { return offered<CandyButton>(*hub.worldRenderer); },
        [&hub] { return nextField(*hub.worldRenderer, &FieldBuilding::canGather) != nullptr; });
    bool goesOn = co_await waiting;
    // One has ripened before he pressed, and the others are to be reaped with it.
    if (goesOn && nextField(*hub.worldRenderer, &FieldBuilding::canSpeedUp)) {
        FieldsManager::Instance().tutorialSpeedUpAllFields();
    }
    co_return goesOn;
}

Task<bool> FieldLessons::gather(ChooseLevelScene& hub) {
    Task<bool> reaping = work(hub, &FieldBuilding::canGather,
                              Translation::_("Tap a field and move the sickle across the wheat."),
                              [&hub] { return offered<ProductDraggableIcon>(*hub.worldRenderer); });
    co_return co_await reaping;
}

} // namespace game
