#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/animals/animal_house_pop_up.h"
#include "game/farm/animals/animal_item.h"
#include "game/farm/animals/animal_speed_up_pop_up.h"

namespace game {

void registerAnimalComponents() {
    registerComponents<AnimalHousePopUp, AnimalItem, AnimalSpeedUpPopUp>();
}

} // namespace game
