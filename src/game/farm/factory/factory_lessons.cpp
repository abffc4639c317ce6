/*
 * Teaches the player to use the mill in two parts: showMill() leads him to it on the hub's map,
 * and accompany() gives the opened pop-up its lessons on dragging, speeding up and gathering. The
 * lessons are built from small functions that ask the pop-up or FactoryManager each time they are
 * called, so they follow the present state. teachOnce() receives the three in that order, with the
 * key under which their progress is stored.
 */
#include "game/farm/factory/factory_lessons.h"

#include "framework/texts/translation.h"
#include "game/farm/factory/factory_building.h"
#include "game/farm/factory/factory_manager.h"
#include "game/farm/factory/factory_piece_item.h"
#include "game/farm/factory/factory_pop_up.h"
#include "game/farm/map/draggable_icons_scroll_view.h"
#include "game/farm/map/find_building.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/lead_to_building.h"
#include "game/scenes/tutorial/lesson_step.h"

#include <algorithm>

namespace game {

Task<bool> FactoryLessons::showMill(ChooseLevelScene& hub) {
    return leadToBuilding(hub, "Factory Building",
                          findBuilding<FactoryBuilding>(*hub.worldRenderer),
                          Translation::_("Click on the mill to start creating the products."));
}

// The functions below keep a reference to the pop-up but a copy of the id. The pop-up must
// therefore exist whenever a lesson calls them, which may be after this method has returned.
void FactoryLessons::accompany(FactoryPopUp& popUp, int factoryId) {
    auto state = [factoryId] {
        return FactoryManager::Instance().getActiveProductState(factoryId);
    };
    // Something that he can make without buying anything, if there is.
    auto toMake = [&popUp]() -> const Object* {
        // Remembers the first icon as a fallback. If the first is locked and the third can be
        // made, the third is returned; if none can be made, the first is, locked or not. The
        // result is null only when there are no icons.
        const Object* first = nullptr;
        for (const auto* icon : popUp.object().findAllInChildren<ProductDraggableIcon>()) {
            first = first ? first : &icon->object();
            // The lock is tested first, so the ingredients are looked up only for products that
            // are open to the player.
            if (!icon->item().isLocked &&
                BarnManager::Instance().hasEnoughIngredients(icon->item().product->ingredients)) {
                return &icon->object();
            }
        }
        return first;
    };
    auto firstShelf = [factoryId] {
        return FactoryManager::Instance().getShelfContent(factoryId, 0).productInside;
    };
    auto freeShelves = [factoryId] {
        // The info is followed without a test, so the id must be that of a factory in the rules.
        const PlacesForSale& all = FactoryManager::Instance().getFactoryInfo(factoryId)->shelves;
        // Counts the shelves whose product is null: three shelves with one product on them give 2.
        return std::ranges::count(
            FactoryManager::Instance().getFactoryShelves(factoryId, all.total()), nullptr,
            &FactoryPieceInfo::productInside);
    };
    // This is the number of occupied shelves less a constant, which is enough to notice a change.
    // When a product is taken and the free shelves go from 1 to 2, this goes from -1 to -2, a fall
    // that hasFallen() can watch for.
    auto occupiedShelves = [freeShelves] { return -freeShelves(); };
    // The same function decides whether the lesson is due and where the drag begins, so the lesson
    // isn't due without an icon to drag.
    LessonOnce produce{.isDue = [toMake] { return toMake() != nullptr; },
                       .step = {.text = Translation::_("Drag the ingredients into the box."),
                                .target = [&popUp] { return &popUp.box(0).object(); },
                                .isDone = [state] { return state().isProducing; },
                                .dragFrom = toMake}};
    // Due only while the pop-up has the button, which is looked up anew for the target because it
    // can come and go.
    LessonOnce speedUp{
        .isDue = [&popUp] { return findButton(popUp, "speedUp") != nullptr; },
        .step = {
            .text = Translation::_("Tap this speed-up button to receive your products right away."),
            .target = [&popUp] { return findButton(popUp, "speedUp"); },
            .isDone =
                [state, isOnShelf = hasFallen(freeShelves)]() mutable {
                    // The step ends in three ways: a shelf was filled, nothing is being made any
                    // more, or the product is finished but still waits for a shelf. The lambda is
                    // mutable because the watcher it carries may change when called.
                    return isOnShelf() || !state().isProducing || state().isFinished;
                }}};
    LessonOnce gather{.isDue = [firstShelf] { return firstShelf() != nullptr; },
                      .step = {.text = Translation::_("Tap this product to gather it."),
                               .target = [&popUp] { return &popUp.shelf(0).object(); },
                               .isDone =
                                   [firstShelf, isTaken = hasFallen(occupiedShelves)]() mutable {
                                       // Either sign will do: fewer occupied shelves than before,
                                       // or nothing left on the first one.
                                       return isTaken() || !firstShelf();
                                   }}};
    teachOnce(popUp, STORAGE_KEY_FACTORY_TUTORIAL_STEP, {produce, speedUp, gather});
}

} // namespace game
