#pragma once

#include "match3/board/core/figure_detonation.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/fwd.h"

namespace match3 {

// What the standard pieces share in a game.
class ComboUtils {
public:
    static constexpr int NormalFruitScore = 0;
    static constexpr int MaxCoef = 1;

    explicit ComboUtils(Algorithm* algorithm);

    Algorithm* const algorithm;
    ShuffleMatch3Core* const core;
    Default_NormalFruit* normalFruit = nullptr;
    const int Task_AimFruits; // the task type of colour aims

    int getIterationCoeficient() const;

    // Consumes a cell's piece, and what lies under it, for a combo.
    void simpleEraseCell(int delay, FigureDetonation* info, Point p);

    // Whether the piece may give way to a new special piece.
    bool canPlaceFruit(Point p, const Fruit* piece, const FigureDetonation* info) const;
    bool isPointOK(Point p, const Line& line, const FigureDetonation* info) const;
    // Where in a line a new special piece goes: where the player's swap touched it, else as near to
    // its middle as possible.
    PointPtr findEmptySpaceForSpecialFruit(const Line& line, const SwipedPlaces* lastSwipe,
                                           const FigureDetonation* info) const;
    static bool isColorSupportedForCombos(const Fruit* piece); // one of the seven colours

    FruitDetonationResult createFruitNormalResult(Shared<Fruit> piece, int delay) const;

    Shared<Fruit> getRandomFruit(int type) const;
    void addCustomFruit(Shared<Fruit> piece, int delay, FigureDetonation* info, Point p,
                        Cell* cell);
    void addRandomFruit(int type, int delay, FigureDetonation* info, Point p, Cell* cell);
};

} // namespace match3
