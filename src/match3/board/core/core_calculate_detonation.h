#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/core/figure_detonation.h"
#include "match3/board/core/game_status.h"
#include "match3/board/host/hooks.h"
#include "match3/board/host/in_play.h"
#include "match3/fwd.h"

#include <optional>
#include <vector>

namespace match3 {

struct CalculateDetonationInPlay {
    MaskedInt calculatedScore;
    bool allowScore = false; // from the end-of-level bonus on
};

// Turns one figure, or any set of cells, into changes of the board and timed records. What a hit
// does to a piece or a layer is the business of the calculators that the extensions have
// registered.
//
// Calculators that are asked in turn: layers until one has removed something and doesn't let the
// hit go on; pieces until one answers.
class Core_CalculateDetonation : public CoreStage, public InPlay<CalculateDetonationInPlay> {
public:
    static constexpr int ScoreDuration = 1700;
    static constexpr int ScoreDelay = 40;
    static constexpr int MaxScore = 150;

    using InPlay::InPlay;

    void addCalculatedScore(int scoreDiff);

    void detonateMultipleFiguresAndAnimate(const Figures& figures, int delay,
                                           int pause_before_start);
    void detonateFigureAndAnimate(const Figure& figure, int delay, int pause_before_start);
    void detonateDelayedPoints(const PointList& list, int delay);
    // A conditional piece by itself. False when nobody detonated it.
    bool detonateConditionalPoint(int delay, Point point, Cell* cell, bool is_neighboor,
                                  int pause_before_start);

    // Hits one cell as part of a detonation.
    void processFigurePoint(FigureDetonation* info, Point p, int delay, int lock_id = 0);
    // Hits the cells that a special piece reaches, each at its own time.
    void expandDetonation(const PointMap<int>& expansion, FigureDetonation* info);
    // Finishes a detonation: neighbours, score, and its place in time.
    void sendToAnimation(FigureDetonation* info, int pause_before_start = 0);

private:
    using LayerResult = std::optional<LayerDetonationResult>;
    using FruitResult = std::optional<FruitDetonationResult>;

    LayerResult detonateLayers(const std::vector<LayerDetonationCalculator>& list, int delay,
                               FigureDetonation* info, Point point, Cell* cell, bool is_neighboor);
    LayerResult removeOneTopLayer(int delay, FigureDetonation* info, Point point, Cell* cell,
                                  bool is_neighboor);
    LayerResult removeOneBottomLayer(int delay, FigureDetonation* info, Point point, Cell* cell,
                                     bool is_neighboor);
    FruitResult removeFruitByFunctions(const std::vector<FruitDetonationCalculator>& list,
                                       int delay, FigureDetonation* info, Point point, Cell* cell,
                                       bool is_neighboor);
    FruitResult removeOneFruit(int delay, FigureDetonation* info, Point point, Cell* cell,
                               bool is_neighboor);
    FruitResult processConditionalFruits(int delay, FigureDetonation* info, Point point, Cell* cell,
                                         bool is_neighboor);

    void processNeighboors(FigureDetonation* info);
    void processNeighboorPoint(FigureDetonation* info, Point p, int delay);
    void saveTopLayerBeforeDetonation(Point point, Cell* cell, FigureDetonation* info);
    void assignScoreTasks(FigureDetonation* info);
    int getDetonationMinDelayBasedOnUpperFruits(FigureDetonation* info, int pause_before_start);
};

} // namespace match3
