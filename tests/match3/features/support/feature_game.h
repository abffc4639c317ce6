#pragma once

#include "../../board/support/board_game.h"
#include "match3/features/base/standart_layers.h"

#include <string>
#include <vector>

namespace match3 {

// A top row that is drawn as "." keeps new pieces out, so that a test sees exactly what its own
// pieces do:
//
//     FeatureGame game({". . .", "r b r", "g r g"}, R"({"beton": [[[0, 0], 2]]})");
class FeatureGame : public BoardGame {
public:
    explicit FeatureGame(const std::vector<std::string>& rows, const std::string& level = "{}");

    // How many layers of the kind lie in each cell; "." where there is none.
    std::vector<std::string> layers(const StandartLayers& kind) const;
    int layersAt(Point p, const StandartLayers& kind) const;

    // Puts a new piece like this one into a cell. The level must have its kind.
    void put(Point p, const Fruit& like);

    // Hits a single cell, as the effect of a special piece would.
    void hit(Point p);

    int aimsLeft() const; // items that the level's aims still ask for

    // The last action's first record of this state at the cell. Fails without one.
    const StateChange& record(int state, Point p) const;
};

} // namespace match3
