#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/core/new_fruit_type_info.h"
#include "match3/board/model/point.h"
#include "match3/board/timeline/state_change.h"
#include "match3/fwd.h"

#include <set>
#include <vector>

namespace match3 {

// Puts special pieces that the player has bought or chosen in the place of normal ones.
class Core_FruitPlacement : public CoreStage {
public:
    static constexpr int DELAY_BETWEEN_FRUITS = 300;
    static constexpr int PLACED_FRUIT_FLY_DURATION = 1200;
    // Of the piece on the board, once the other has come.
    static constexpr int CHANGE_DURATION = 350;

    // Argument of the piece's flight to its cell.
    struct PlacementInfo : StateArgument {
        Shared<Fruit> flyFruit;
    };

    // Columns that keep their pieces as long as there is room beside them.
    std::set<int> sparedColumns;

    // One after another, after everything planned so far. What finds no place is cut off the list.
    void placeSpecialFruitsOnTableAsLastTimeFrame(std::vector<NewFruitTypeInfo>& whatToPlace,
                                                  bool placeNearby);
    PointList getNearbyCandidates(const PointList& points, int requiredCount) const;
    void placeNewFruit(int delay, Point targetPoint, const NewFruitTypeInfo& fruitDefinition);
};

} // namespace match3
