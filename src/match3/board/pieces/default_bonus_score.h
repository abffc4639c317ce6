#pragma once

#include "match3/board/model/point.h"
#include "match3/fwd.h"

namespace match3 {

// What a won level still gives: the special pieces on the board go off, then the moves that are
// left become special pieces, which go off as well.
class Default_BonusScore {
public:
    static constexpr int BonusScore_NormalLevel = 50;
    static constexpr int AddBonusFruitInterval = 150;
    static constexpr int ReplacementTime = 350;
    static constexpr int BonusFruitScore = 1;

    Default_BonusScore(Algorithm* algorithm, ComboUtils* comboUtils);

    void addBonusScore();
    void addFruitColorsIfFew();

    void detonateSpecialFruitsOnBoard();
    void placeSpecialFruits();
    PointPtr getSpecialFruits() const; // the next that would go off
    static bool hasSpecialFruit(const Cell* cell);

private:
    Algorithm* algorithm;
    ComboUtils* comboUtils;
    int detonateIteration = 0; // how many have gone off in this bonus
};

} // namespace match3
