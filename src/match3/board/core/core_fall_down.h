#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/host/in_play.h"
#include "match3/board/model/point.h"
#include "match3/board/timeline/movements.h"
#include "match3/fwd.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <limits>
#include <vector>

namespace match3 {

struct FallDownInPlay {
    struct PortalPasses {
        int fruitId;
        int entrance; // its place in the table
        int count;
    };

    int LeftRight = 0;               // alternates the side when a piece could slide to both
    List<PortalPasses> portalPasses; // of this action
};

// Gravity. One call moves every piece that can fall, straight down, diagonally past obstacles and
// through portals, and lets new ones enter, until nothing can move.
//
// Where the ways lead from each cell is worked out once for a game. Cells are sorted into move
// levels, their distance from the bottom of their column chain; falls go level by level from below,
// so that pieces have landed before those above them move.
//
// Where an entrance without supply stands near its exit's column, pieces could circle for ever.
// After `MaxPortalPasses` through one portal a piece rests at the entrance until the next action.
class Core_FallDown : public CoreStage, public InPlay<FallDownInPlay> {
public:
    static constexpr float ACCELERATION = 40; // cells per second squared
    static constexpr int FinishFallingTime = 180;
    static constexpr int PortalScaleTime = 100;
    static constexpr int DelayBeforeNextAnimation = 36;
    static constexpr int FruitCreationTime = 141;
    static constexpr int MaxPortalPasses = 2;

    // Where a piece can go, as flags.
    static constexpr int Direction_Down = 1;
    static constexpr int Direction_Left = 2;
    static constexpr int Direction_Right = 4;
    static constexpr int Direction_LeftRight = 6;

    using InPlay::InPlay;

    void init(ShuffleMatch3Core* newCore);
    void onCalculationStarted() { portalPasses.clear(); }

    int fallDown(); // how many pieces have moved, new ones included
    void markCustomFruitSpawnsCells();

    // For each cell above, how much longer than the pause it stays busy.
    void getDelaysOverPoint(Point initalPoint, PointMap<int>& pointDelays,
                            int pauseBeforeStart) const;

    int getPossibleDirectionMoveDown(Point p) const; // diagonally only past what blocks falling
    int getPossibleDirectionDiagonal(Point p) const;
    int getMoveLevel(Point p) const; // -1 where nothing ever falls from

    // How long a fall from rest takes: five cells of acceleration, from there on the speed stays.
    static constexpr int getFallDurationCached(int height) {
        // The square root of 2 x cells / ACCELERATION, in milliseconds.
        constexpr std::array accelerated{0, 224, 316, 387, 447, 500};
        constexpr int further = 48; // for each more
        constexpr int last = static_cast<int>(accelerated.size()) - 1;
        return height > last ? accelerated[last] + (height - last) * further
                             : accelerated[static_cast<std::size_t>(std::max(height, 0))];
    }
    static constexpr int getFallDurationBetween(int lowerLevel, int heightLevel) {
        return getFallDurationCached(heightLevel) - getFallDurationCached(lowerLevel);
    }
    int chooseDirection(int possible_directions);

private:
    static constexpr int nowhere = -1;
    static constexpr int noLevel = std::numeric_limits<int>::max();

    // The ways from one cell, as places in the table.
    struct Ways {
        Point point; // of the cell itself
        int nextDown = nowhere;
        int nextTop = nowhere;
        int nextLeft = nowhere;
        int nextRight = nowhere;
        int leftNeighboor = nowhere;
        int rightNeighboor = nowhere;
        int moveLevel = nowhere;
        int lowestSource = noLevel; // the lowest move level from which a piece could come here
        bool portalEntrance = false;
    };
    struct Step {
        int cell;
        int direction; // in which it was reached
    };
    enum class Mode { MoveDown, Diagonal };

    int placeOf(Point p) const; // nowhere outside the grid
    Point pointOf(int place) const { return ways_[static_cast<std::size_t>(place)].point; }
    int showablePlace(Point p) const;
    void findWays();
    void findMoveLevels();
    int fillUpperMoveLevels(int place);

    int lowestLevelOverHoles() const;
    int fallFrom(int level);
    int fallFromLevel(int level, Mode mode);
    int possibleDirections(int place, const Fruit* piece, Mode mode) const;
    bool mayPassPortal(int entrance, const Fruit* piece) const;
    void passPortal(int entrance, const Fruit* piece);
    bool move(int place, int directions, Mode mode);
    void planMovement(const Shared<Fruit>& piece, const Cell& from);
    void assignTiming(FallDownMovement& info) const;

    std::vector<Ways> ways_; // by the cell's place in the table
    std::vector<std::vector<int>> moveLevels;
    List<Step> path_; // of the piece that is moving
};

} // namespace match3
