#pragma once

#include "match3/board/core/figure_detonation.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/fwd.h"

#include <optional>

namespace match3 {

// How a normal piece goes off, and the booster that hits one cell.
class Default_NormalFruit {
public:
    static constexpr int MaxNormalSoundId = 8;
    static constexpr int DetonationTime = 180;

    Default_NormalFruit(Algorithm* algorithm, ComboUtils* comboUtils);

    std::optional<FruitDetonationResult> normalFruit(int delay, FigureDetonation* info, Point p,
                                                     Cell* cell);

    // Only plans what is seen; the caller empties or refills the cell.
    void removePointAsNormalFruit(int delay, FigureDetonation* info, Point p, const Fruit* piece,
                                  Shared<Default_DetonateInfo> detonationInfo = nullptr);
    void applyBombBooster(Point p);

private:
    Algorithm* algorithm;
    ComboUtils* comboUtils;
};

} // namespace match3
