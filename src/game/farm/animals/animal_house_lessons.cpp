/*
 * Teaches the cowshed in two places: on the map it leads the player to the building, and inside
 * the window it sets up three lessons, for feeding, speeding up and gathering. Each lesson is a
 * set of small functions that search the window anew whenever they are called, so they follow the
 * animals as their states change. They hold the window by reference and must not be called after
 * it is gone.
 */
#include "game/farm/animals/animal_house_lessons.h"

#include "framework/texts/translation.h"
#include "game/farm/animals/animal_house_building.h"
#include "game/farm/animals/animal_house_pop_up.h"
#include "game/farm/animals/animal_item.h"
#include "game/farm/animals/animal_speed_up_pop_up.h"
#include "game/farm/map/find_building.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/lead_to_building.h"
#include "game/scenes/tutorial/lesson_step.h"
#include "game/scenes/widgets/gg_button.h"

#include <vector>

namespace game {

namespace {

using State = AnimalHousePieceInfo::State;

std::vector<const Object*> findAnimals(const AnimalHousePopUp& popUp, State state) {
    std::vector<const Object*> found;
    for (const AnimalItem* animal : popUp.object().findAllInChildren<AnimalItem>()) {
        // An item without info has not been given a state, so it is passed over.
        if (animal->getAnimalInfo() && animal->getAnimalInfo()->state == state) {
            found.push_back(&animal->object());
        }
    }
    return found;
}

const Object* findAnimal(const AnimalHousePopUp& popUp, State state) {
    std::vector<const Object*> found = findAnimals(popUp, state);
    return found.empty() ? nullptr : found.front();
}

// On the panel beside an animal that eats, once it is open.
const Object* finishButton(const AnimalHousePopUp& popUp) {
    const auto* panel = popUp.object().findInChildren<AnimalSpeedUpPopUp>();
    // Null when there is no panel or no button in it; the speed-up lesson then points at the
    // animal instead.
    const auto* button = panel ? panel->object().findInChildren<GGButton>() : nullptr;
    return button ? &button->object() : nullptr;
}

} // namespace

Task<bool> AnimalHouseLessons::showCowshed(ChooseLevelScene& hub) {
    return leadToBuilding(hub, "AnimalHouse Building",
                          findBuilding<AnimalHouseBuilding>(*hub.worldRenderer),
                          Translation::_("Tap on the cowshed to feed the cows and get some milk."));
}

void AnimalHouseLessons::accompany(AnimalHousePopUp& popUp) {
    // These helpers return functions rather than results, since the answer has to be found at the
    // time of asking. The state is copied into them, because the parameter is gone by then.
    auto animal = [&popUp](State state) {
        return [&popUp, state] { return findAnimal(popUp, state); };
    };
    auto isThere = [&popUp](State state) {
        return [&popUp, state] { return findAnimal(popUp, state) != nullptr; };
    };
    // One of them is enough.
    auto isDoneWith = [&popUp](State state) {
        // Done when the number of animals in this state falls, or when none is in it. With three
        // cows eating, finishing one leaves two, which completes the step although the others
        // still eat. The lambda is mutable because hasOneLess keeps what it has seen between
        // calls.
        return [&popUp, state, hasOneLess = hasFallen([&popUp, state] {
                                   return std::ssize(findAnimals(popUp, state));
                               })]() mutable { return hasOneLess() || !findAnimal(popUp, state); };
    };
    auto feed = [&popUp] { return popUp.object().findInChildren<ProductDraggableIcon>(); };
    // Due while some animal is free, and done as soon as some animal eats.
    LessonOnce feeding{
        .isDue = isThere(State::Free),
        .step = {.text = Translation::_("Drop the feed over the cow."),
                 .target = animal(State::Free),
                 .isDone = isThere(State::Producing),
                 .dragFrom = [feed] { return feed() ? &feed()->object() : nullptr; }}};
    LessonOnce speedUp{
        .isDue = isThere(State::Producing),
        .step = {.text = Translation::_("Tap the cow, then tap the green finish button."),
                 .target =
                     [&popUp] {
                         // The target moves with the player: first the eating cow, then the button
                         // on the panel that his tap opens.
                         const Object* button = finishButton(popUp);
                         return button ? button : findAnimal(popUp, State::Producing);
                     },
                 .isDone = isDoneWith(State::Producing)}};
    LessonOnce gather{.isDue = isThere(State::FinishedProducing),
                      .step = {.text = Translation::_("Click the cow to collect the milk."),
                               .target = animal(State::FinishedProducing),
                               .isDone = isDoneWith(State::FinishedProducing)}};
    // The device stores how many of these lessons were given, so changing their order would change
    // which ones a stored number stands for.
    teachOnce(popUp, STORAGE_KEY_ANIMAL_HOUSE_TUTORIAL_STEP, {feeding, speedUp, gather});
}

} // namespace game
