#pragma once

#include "match3/board/core/figure_detonation.h"
#include "match3/board/host/hooks.h"
#include "match3/fwd.h"

#include <optional>

namespace match3 {

// Bombs: made where two runs cross, they explode, fall, and explode again in the next cycle. How
// far one has got is kept in its piece's `delayedDetonation`.
class Default_Bomb {
public:
    static constexpr int CreateBombScore = 0;
    static constexpr int DetonateBombScore = 1;
    static constexpr int BombRadius1Next = -1; // has exploded once
    static constexpr int BombRadius2Next = -2; // the same in a swap of two bombs

    Default_Bomb(Algorithm* algorithm, ComboUtils* comboUtils);

    DetonationCallback beforeBombDetonationCallback;
    DetonationCallback afterBombDetonationCallback;
    DetonationCallback beforeErasingOtherInBombBomb; // with the partner's cell

    void placeBombInFigure(FigureDetonation* info);
    std::optional<FruitDetonationResult> bombFruit(int delay, FigureDetonation* info, Point p,
                                                   Cell* cell);
    bool comboProcessor(const SwipeInfo& swipe, bool detonate);

    void detonateBombAnimation(int delay, FigureDetonation* info, Point p, int bombRadius,
                               int textureId, int state);
    // Adds the rings around p, each with its time; returns how long the explosion lasts.
    int expandForBomb(Point p, PointMap<int>& expansion, int delay, int radius) const;
    void addPointToExpansion(Point p, PointMap<int>& expansion, const Table* table,
                             int delay) const;
    void detonateBombBomb(int delay, Point centre, Point other);

private:
    Algorithm* algorithm;
    ComboUtils* comboUtils;
};

} // namespace match3
