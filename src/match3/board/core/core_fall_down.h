#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/host/in_play.h"
#include "match3/board/model/point.h"
#include "match3/board/timeline/movements.h"
#include "match3/fwd.h"

#include <vector>

namespace match3 {

struct FallDownInPlay {
    int LeftRight = 0; // alternates the side when a piece could slide to both

    // How often a piece, by its ID, has passed a portal in this action. Where an entrance without
    // supply stands near the exit's column, pieces could circle for ever: after MaxPortalPasses one
    // rests at the entrance until the next action.
    SmallMap<int, int> portalPasses;
};

// Gravity. One call moves every piece that can fall, straight down, diagonally past obstacles and
// through portals, and lets new ones enter, until nothing can move.
//
// Where the ways lead from each cell is worked out once for a game. Cells are sorted into move
// levels, their distance from the bottom of their column chain; falls go level by level from below,
// so that pieces have landed before those above them move.
class Core_FallDown : public CoreStage, public InPlay<FallDownInPlay> {
public:
    static constexpr float ACCELERATION = 40; // cells per second squared
    static constexpr int FinishFallingTime = 180;
    static constexpr int PortalScaleTime = 100;
    static constexpr int DelayBeforeNextAnimation = 36;
    static constexpr int FruitCreationTime = 141;
    static constexpr int MAX_LEVEL = 5; // cells of acceleration; from there on the speed stays
    static constexpr int BEFORE_MAX_LEVEL_CELL_TIME = 500;
    static constexpr int AFTER_MAX_LEVEL_CELL_TIME = 48;
    static constexpr int MaxPortalPasses = 2;

    // Where a piece can go, as flags.
    static constexpr int Direction_Down = 1;
    static constexpr int Direction_Left = 2;
    static constexpr int Direction_Right = 4;
    static constexpr int Direction_LeftRight = 6;

    using InPlay::InPlay;

    void init(ShuffleMatch3Core* newCore);
    void onAnimationCalculationEnded() { portalPasses.clear(); }

    int fallDown();      // how many pieces have moved, new ones included
    void rebuildCache(); // after the game's table was replaced
    void markCustomFruitSpawnsCells();

    // For each cell above, how much longer than the pause it stays busy.
    void getDelaysOverPoint(Point initalPoint, PointMap<int>& pointDelays,
                            int pauseBeforeStart) const;

    int getPossibleDirectionMoveDown(Point p) const; // diagonally only past what blocks falling
    int getPossibleDirectionDiagonal(Point p) const;
    int getMoveLevel(Point p) const;

    static int getFallDuration(float height);
    static int getFallDurationCached(int height);
    static int getFallDurationBetween(int lowerLevel, int heightLevel) {
        return getFallDurationCached(heightLevel) - getFallDurationCached(lowerLevel);
    }
    int chooseDirection(int possible_directions);

private:
    // The ways from one cell, as places in the table; -1 where there is none.
    struct Ways {
        int nextDown = -1;
        int nextTop = -1;
        int nextLeft = -1;
        int nextRight = -1;
        int leftNeighboor = -1;
        int rightNeighboor = -1;
        int moveLevel = -1;
        bool portalEntrance = false;
        bool portalExit = false;
    };

    std::vector<Ways> ways_; // by the cell's place in the table
    std::vector<PointList> moveLevels;
};

} // namespace match3
