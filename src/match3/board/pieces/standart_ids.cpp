/*
 * Numbers the standard pieces' timeline records: one tag is taken first, because the state ids are
 * built from it.
 */
#include "match3/board/pieces/standart_ids.h"

#include "match3/board/timeline/state_id.h"

#include <initializer_list>

namespace match3 {

void DefaultFruitStates::create(StateId& ids) {
    Tag_Detonate = ids.createTag();
    // An id follows from its place in this list, so moving an entry renumbers others.
    for (int* state :
         {&DetonateNormal, &DetonateLine, &DetonateBomb1, &DetonateBomb2, &DetonateSuperCenter,
          &DetonateSuperReplace, &DetonateFromSuperRay, &DetonateFromSuperRadiance,
          &DetonateFromSuperPulse, &DetonateFromSuperDisappear, &DetonateXFour, &BoosterAnimation,
          &LineBoosterAnimation, &PlaceBonusFruit}) {
        *state = ids.createState(Tag_Detonate);
    }
}

} // namespace match3
