/*
 * Declares the line pieces' rules: creation from a figure, the hit on a single piece, the swap
 * combinations and the booster, with hooks around the effects.
 */
#pragma once

#include "match3/board/core/figure_detonation.h"
#include "match3/board/host/hooks.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/fwd.h"

#include <optional>

namespace match3 {

// Line pieces: made from four in a row, they clear a row or a column.
class Default_Lines {
public:
    static constexpr int CreateLineScore = 0;
    static constexpr int DetonateLineScore = 1;
    // Length of the picture alone; when a cell is hit depends on the propagation time in the
    // effect's record.
    static constexpr int DetonationTime = 180;

    Default_Lines(Algorithm* algorithm, ComboUtils* comboUtils);

    // Called once per effect, so a swap of line and bomb can call it up to six times.
    DetonationCallback beforeLineDetonationCallback;
    DetonationCallback afterLineDetonationCallback;
    // Called after the centre has been erased and before the partner is, for the line and bomb
    // swap below too.
    DetonationCallback beforeErasingOtherInLineLine; // with the partner's cell
    DetonationCallback beforeErasingOtherInLineBomb;

    void placeLineInFigure(FigureDetonation* info);
    std::optional<FruitDetonationResult> lineFruit(int delay, FigureDetonation* info, Point p,
                                                   Cell* cell);
    // With `detonate` false this only tests the swap.
    bool comboProcessor(const SwipeInfo& swipe, bool detonate);
    void applyLineBooster(Point p);

    void createLineEffect(int delay, FigureDetonation* info, Point p, int textureId,
                          Shared<LineDetonationInfo> record);
    void propagateLine(Point::Modifier axis, int delay, Point p, PointMap<int>& expansion,
                       int linePropagationTime) const;
    void addLineSplashIfCan(int delay, FigureDetonation* info, Point centre,
                            Shared<LineDetonationInfo> record);
    void detonateLineLine(int delay, Point centre, Point other);
    void detonateLineBomb(int delay, Point centre, Point other);

private:
    // Both pointers are borrowed and must outlive this object.
    Algorithm* algorithm;
    ComboUtils* comboUtils;
};

} // namespace match3
