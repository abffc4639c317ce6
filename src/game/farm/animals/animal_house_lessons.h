#pragma once

#include "engine/frame/task.h"
#include "game/fwd.h"

namespace game {

class AnimalHousePopUp;
class ChooseLevelScene;

// How the cowshed is explained: on the map when it stands, and inside as things come up.
struct AnimalHouseLessons {
    // Under this the device keeps how many of those inside he has had.
    static constexpr const char* STORAGE_KEY_ANIMAL_HOUSE_TUTORIAL_STEP = "animalHouseTutorialStep";

    static Task<bool> showCowshed(ChooseLevelScene& hub);
    static void accompany(AnimalHousePopUp& popUp);
};

} // namespace game
