/*
 * Turns the boosters chosen for the start into a list of special pieces, where Start_BombStripe
 * stands for two, and has the core place them in one call.
 */
#include "match3/board/pieces/default_starting_boosters.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/combo_utils.h"
#include "match3/board/pieces/standart_combinations.h"

namespace match3 {

void Default_StartingBoosters::addStartingBoosters() {
    ShuffleMatch3Core* core = comboUtils->core;
    std::vector<NewFruitTypeInfo> pieces;
    for (Booster booster : core->boosters.starting_boosters) {
        if (booster == Booster::Start_Super) {
            pieces.push_back(StandartCombinations::createSuperFruitNewFruitInfo());
        } else if (booster == Booster::Start_BombStripe) {
            pieces.push_back(StandartCombinations::createBombNewFruitInfo());
            pieces.push_back(StandartCombinations::createLineNewFruitInfo());
        }
    }
    // The call is made even when no booster matched, with an empty list.
    core->fruitPlacement.placeSpecialFruitsOnTableAsLastTimeFrame(pieces, false);
}

} // namespace match3
