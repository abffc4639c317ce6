/*
 * Lets pieces fall into holes, brings new ones in from the spawn cells and plans an animation
 * record for each movement. init works out once, for each cell, where a piece can go from it and
 * at which level of its chain it lies; fallDown then handles the levels from the lowest up, so
 * that a piece has left its place before the one above is tried. move changes the board at once
 * and keeps the route in path_, from which planMovement and assignTiming derive segments and
 * times. Portals are ordinary steps in these ways, with a limit on the passes of a piece.
 */
#include "match3/board/core/core_fall_down.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/model/assertion.h"
#include "match3/board/timeline/core_states.h"

#include <algorithm>
#include <utility>

namespace match3 {

// The levels are derived from the ways, so the ways have to be found first.
void Core_FallDown::init(ShuffleMatch3Core* newCore) {
    CoreStage::init(newCore);
    findWays();
    findMoveLevels();
}

int Core_FallDown::placeOf(Point p) const {
    return algorithm->table->getCell(p) ? static_cast<int>(algorithm->table->indexOf(p)) : nowhere;
}

// Gives nowhere for a cell that isn't showable as well, so that no way leads into it. The ways are
// found in init and don't follow a later change of showable.
int Core_FallDown::showablePlace(Point p) const {
    const Cell* cell = algorithm->table->getCell(p);
    return cell && cell->showable ? placeOf(p) : nowhere;
}

// A piece in a portal's entrance falls into the exit and never slides. Above an exit is its
// entrance, and nothing beside it.
void Core_FallDown::findWays() {
    const Table& table = *algorithm->table;
    const auto& portals = core->extension_level_info->portals;
    PointMap<Point> entrances; // by exit
    for (const auto& [entrance, exit] : portals) {
        entrances.set(exit, entrance);
    }

    ways_.assign(table.cellCount(), {});
    for (int place = 0; place < static_cast<int>(ways_.size()); ++place) {
        Ways& ways = ways_[static_cast<std::size_t>(place)];
        // Cells are numbered row by row from the bottom: with a width of 9, place 21 is the point
        // (3, 2).
        Point p(place % table.width, place / table.width);
        ways.point = p;
        if (auto portal = portals.find(p); portal != portals.end()) {
            ways.portalEntrance = true;
            ways.nextDown = showablePlace(portal->second);
        } else {
            ways.nextDown = showablePlace(p + Point(0, -1));
            ways.nextLeft = showablePlace(p + Point(-1, -1));
            ways.nextRight = showablePlace(p + Point(1, -1));
        }
        if (const Point* entrance = entrances.find(p)) {
            ways.nextTop = showablePlace(*entrance);
        } else {
            ways.nextTop = showablePlace(p + Point(0, 1));
            // Neighbours needn't be showable, unlike the targets above: possibleDirections only
            // asks whether they block falling.
            ways.leftNeighboor = placeOf(p + Point(-1, 0));
            ways.rightNeighboor = placeOf(p + Point(1, 0));
        }
    }
}

// Level 0 is the bottom of a chain and the numbers rise towards the spawn row, at y equal to the
// height of the table. In a table of height 9 without portals each column has the levels 0 to 9,
// and longest is 10.
void Core_FallDown::findMoveLevels() {
    const Table& table = *algorithm->table;
    int longest = 0;
    for (int x = 0; x < table.width; ++x) {
        for (int y = 0; y <= table.height; ++y) {
            int place = placeOf({x, y});
            const Ways& ways = ways_[static_cast<std::size_t>(place)];
            // Entrances don't start a chain of their own, and a cell that an earlier walk has
            // reached needs no new one.
            if (!ways.portalEntrance && ways.moveLevel == nowhere) {
                longest = std::max(longest, fillUpperMoveLevels(place));
            }
        }
    }
    moveLevels.assign(static_cast<std::size_t>(longest), {});
    for (int place = 0; place < static_cast<int>(ways_.size()); ++place) {
        int level = ways_[static_cast<std::size_t>(place)].moveLevel;
        if (level != nowhere) {
            moveLevels[static_cast<std::size_t>(level)].push_back(place);
        }
    }
    // This has to wait until all walks are done, because a later walk may still change a level.
    // Each cell learns the lowest level from which a piece can enter it, straight or from the
    // side.
    for (const Ways& from : ways_) {
        for (int target : {from.nextDown, from.nextLeft, from.nextRight}) {
            if (target != nowhere && from.moveLevel > 0) {
                int& lowest = ways_[static_cast<std::size_t>(target)].lowestSource;
                lowest = std::min(lowest, from.moveLevel);
            }
        }
    }
}

// Walks up from a cell, from a portal's exit on at its entrance, to the spawn row. Overwrites what
// other chains have given the cells.
int Core_FallDown::fillUpperMoveLevels(int place) {
    // A map of its own, since the walk erases from it. Without the erasing, portals that lead into
    // each other would keep the walk going round for ever.
    PointMap<Point> entrances;
    for (const auto& [entrance, exit] : core->extension_level_info->portals) {
        entrances.set(exit, entrance);
    }
    int level = 0;
    while (true) {
        // With an exit at y = 2, the cells at 0, 1 and 2 get the levels 0 to 2, the entrance gets
        // 3 and the cell above the entrance 4.
        ways_[static_cast<std::size_t>(place)].moveLevel = level++;
        Point p = pointOf(place);
        if (const Point* entrance = entrances.find(p)) {
            place = placeOf(*entrance);
            entrances.erase(p); // only once on this walk
        } else if (p.y >= algorithm->table->height) {
            return level;
        } else {
            place = placeOf(p + Point(0, 1));
        }
    }
}

int Core_FallDown::getMoveLevel(Point p) const {
    int place = placeOf(p);
    return place == nowhere ? nowhere : ways_[static_cast<std::size_t>(place)].moveLevel;
}

// The point has to be on the board, since its cell is read without a check. The cell may be
// without a piece.
int Core_FallDown::getPossibleDirectionMoveDown(Point p) const {
    return possibleDirections(placeOf(p), algorithm->table->getCell(p)->fruit, Mode::MoveDown);
}

int Core_FallDown::getPossibleDirectionDiagonal(Point p) const {
    return possibleDirections(placeOf(p), algorithm->table->getCell(p)->fruit, Mode::Diagonal);
}

// The result is a set of direction bits, 0 when the piece stays. A free cell below rules out the
// sides; a portal that the piece has used up gives 0 instead of a slide.
int Core_FallDown::possibleDirections(int place, const Fruit* piece, Mode mode) const {
    const Cell* cells = algorithm->table->cells().data();
    auto isFree = [cells](int target) {
        return target != nowhere && Cell::canFallInto(cells + target);
    };
    const Ways& ways = ways_[static_cast<std::size_t>(place)];
    if (isFree(ways.nextDown)) {
        return ways.portalEntrance && !mayPassPortal(place, piece) ? 0 : Direction_Down;
    }
    auto isOpen = [&](int target, int neighboor) {
        // The neighbour lies right above the diagonal target. If it blocks falling, nothing can
        // reach the target from above, so a slide is allowed even among the straight falls. In the
        // diagonal mode the target only has to be free.
        return isFree(target) &&
               (mode == Mode::Diagonal ||
                (neighboor != nowhere && Cell::isBlockingFalling(cells + neighboor)));
    };
    return (isOpen(ways.nextLeft, ways.leftNeighboor) ? Direction_Left : 0) |
           (isOpen(ways.nextRight, ways.rightNeighboor) ? Direction_Right : 0);
}

// The counter moves only when both sides are open, so such choices alternate over all pieces: left
// at an even count, right at the next. A single direction or 0 is passed through, and 0 ends the
// loop in move.
int Core_FallDown::chooseDirection(int possible_directions) {
    if (possible_directions != Direction_LeftRight) {
        return possible_directions;
    }
    return LeftRight++ % 2 == 0 ? Direction_Left : Direction_Right;
}

// The limit counts per piece and entrance, which makes a fall through portals that form a circle
// end. Without a piece, as for a spawn cell that hasn't made one yet, the way is open.
bool Core_FallDown::mayPassPortal(int entrance, const Fruit* piece) const {
    return std::none_of(portalPasses.begin(), portalPasses.end(), [&](const PortalPasses& passes) {
        return piece && passes.fruitId == piece->ID && passes.entrance == entrance &&
               passes.count >= MaxPortalPasses;
    });
}

void Core_FallDown::passPortal(int entrance, const Fruit* piece) {
    for (PortalPasses& passes : portalPasses) {
        if (passes.fruitId == piece->ID && passes.entrance == entrance) {
            ++passes.count;
            return;
        }
    }
    portalPasses.push_back({piece->ID, entrance, 1});
}

// Levels below the result can't fill any hole, so the search for falling pieces may start there.
// Without a hole the result stays noLevel, and the loops in fallDown have nothing to do.
int Core_FallDown::lowestLevelOverHoles() const {
    const auto& cells = algorithm->table->cells();
    int lowest = noLevel;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if (Cell::canFallInto(&cells[i])) {
            lowest = std::min(lowest, ways_[i].lowestSource);
        }
    }
    return lowest;
}

// After each level of diagonal falls the straight ones are repeated from there on, so that the
// pieces above follow. Most boards are full already, or after the first straight falls.
int Core_FallDown::fallDown() {
    int moved = fallFrom(lowestLevelOverHoles());
    // Asked again, because the straight falls have filled holes and the lowest useful level may
    // now be higher.
    for (int level = lowestLevelOverHoles(); level < static_cast<int>(moveLevels.size()); ++level) {
        if (int slid = fallFromLevel(level, Mode::Diagonal)) {
            // If one piece slides from level 4 and three then follow straight from level 4 on,
            // moved grows by 4.
            moved += slid + fallFrom(level);
        }
    }
    return moved;
}

int Core_FallDown::fallFrom(int level) {
    int moved = 0;
    // The order from low to high matters: a piece that falls frees its cell, and the one above
    // finds it empty in the same run.
    for (; level < static_cast<int>(moveLevels.size()); ++level) {
        moved += fallFromLevel(level, Mode::MoveDown);
    }
    return moved;
}

// A level from which pieces enter makes one a cell and round, until none can fall.
int Core_FallDown::fallFromLevel(int level, Mode mode) {
    Cell* cells = algorithm->table->cells().data();
    int moved = 0;
    bool again = true;
    while (again) {
        int before = moved;
        bool spawns = false;
        // With three free cells under a single spawn cell, three rounds bring in one piece each;
        // the fourth moves nothing and ends the loop. A level without a spawn cell needs only one
        // round.
        for (int place : moveLevels[static_cast<std::size_t>(level)]) {
            const Cell& cell = cells[place];
            spawns |= cell.fruitSpawn;
            if (!Cell::canFallDown(&cell)) {
                continue;
            }
            // The new piece doesn't exist before move creates it, so the way is judged without
            // one.
            const Fruit* piece = cell.fruitSpawn ? nullptr : cell.fruit.get();
            int directions = possibleDirections(place, piece, mode);
            if (directions != 0 && move(place, directions, mode)) {
                ++moved;
            }
        }
        again = spawns && moved > before;
    }
    return moved;
}

// One piece falls as far as it can, whatever turns it has to take.
bool Core_FallDown::move(int place, int directions, Mode mode) {
    Cell* cells = algorithm->table->cells().data();
    Cell& from = cells[place];
    // The start cell is emptied before the walk, so that the piece doesn't stand in its own way if
    // a portal leads it back there.
    Shared<Fruit> piece = from.fruitSpawn
                              ? core->fruitSpawn.createFallDownFruit(&from, pointOf(place))
                              : std::exchange(from.fruit, nullptr);
    // The spawn gave no piece. The fall isn't counted, so it can't keep the rounds of
    // fallFromLevel going.
    if (!piece) {
        return false;
    }
    path_.clear();
    // Direction 0 marks the start, which was not entered from anywhere.
    path_.push_back({place, 0});
    while (int direction = chooseDirection(directions)) {
        const Ways& ways = ways_[static_cast<std::size_t>(place)];
        if (ways.portalEntrance) {
            // Counted before the next directions are worked out, so that the limit already
            // includes this pass.
            passPortal(place, piece);
        }
        place = direction == Direction_Down   ? ways.nextDown
                : direction == Direction_Left ? ways.nextLeft
                                              : ways.nextRight;
        path_.push_back({place, direction});
        directions = possibleDirections(place, piece, mode);
    }
    if (cells[place].fruit) {
        Assert::reportAssert("Final Cell should be empty");
    }
    cells[place].fruit = piece;
    // Without animation the board still changes, but no record and no timing are made.
    if (!algorithm->taskPlanner.noAnimationMode) {
        planMovement(piece, from);
    }
    return true;
}

void Core_FallDown::planMovement(const Shared<Fruit>& piece, const Cell& from) {
    auto info = make<FallDownMovement>();
    info->moveFruit = piece;
    info->startPoint = pointOf(path_.front().cell);
    info->finalPoint = pointOf(path_.back().cell);
    info->lastDiagonal = path_.back().direction != Direction_Down;
    if (from.fruitSpawn) {
        info->newFruit = piece;
        info->newFruitPoint = info->startPoint;
        info->_smoothly_appearing = from._smoothly_appearing;
    }

    // The path is cut where the direction changes and at each portal, and the corner belongs to
    // both parts. From (2, 3) down to (2, 2) and left to (1, 1) gives the segments (2, 3)-(2, 2)
    // and (2, 2)-(1, 1).
    PointList segment;
    segment.reserve(path_.size());
    segment.push_back(info->startPoint);
    for (std::size_t i = 1; i < path_.size(); ++i) {
        const Step& last = path_[i - 1];
        bool throughPortal = ways_[static_cast<std::size_t>(last.cell)].portalEntrance;
        if (throughPortal || (last.direction != 0 && last.direction != path_[i].direction)) {
            if (throughPortal) {
                // The index is that of the segment that ends in the entrance, which is added just
                // below; the next one leads from the entrance to the exit.
                info->portalSegment.push_back(static_cast<int>(info->segments.size()));
            }
            Point corner = segment.back();
            info->segments.push_back(std::exchange(segment, {corner}));
        }
        segment.push_back(pointOf(path_[i].cell));
    }
    info->segments.push_back(std::move(segment));
    // Fills pointDelays and fullTime, which the planning below reads.
    assignTiming(*info);

    TaskPlanner& planner = algorithm->taskPlanner;
    // A piece may still be on its way from an earlier movement, so it starts no sooner than its
    // arrival, even if its cells would allow it.
    int start =
        std::max(planner.getMinStartDelayDictionary(info->pointDelays), planner.getArrival(*piece));
    auto record = StateChange::create(CoreStates::MoveFruitDown, info->startPoint,
                                      info->fullTime.to, 0, 0, info, true);
    planner.addTaskWidthDelayAndCustomTimeframes(start, record, info->pointDelays);
}

// Each segment starts from rest, but heights are counted over the whole movement. A piece that
// arrives from the side also claims the cell above, so that nothing falls into its way.
void Core_FallDown::assignTiming(FallDownMovement& info) const {
    int height = 0;
    int time = 0;
    info.pointDelays.reserve(path_.size());
    info.segmentsTiming.reserve(info.segments.size());
    for (const PointList& segment : info.segments) {
        int cells = static_cast<int>(segment.size());
        for (int i = 0; i < cells; ++i) {
            Point p = segment[static_cast<std::size_t>(i)];
            int reached = time;
            if (i > 0) {
                // Segments of 3 and 2 cells cover the heights 0 to 3 and 3 to 5, so the second one
                // is timed from height 3 though its clock starts anew. The shared corner counts in
                // both.
                reached += getFallDurationBetween(height, height + i - 1);
                int above = ways_[algorithm->table->indexOf(p)].nextTop;
                // For a straight fall the cell above is the one the piece came from. The same
                // holds at an exit, whose nextTop is the entrance, so neither makes an extra
                // claim.
                if (above != nowhere &&
                    pointOf(above) != segment[static_cast<std::size_t>(i - 1)]) {
                    info.addPointTimeframe(pointOf(above), {reached, reached});
                }
            }
            info.addPointTimeframe(p, {reached, reached});
        }
        int end = time + getFallDurationBetween(height, height + cells);
        info.segmentsTiming.push_back({time, end});
        height += cells;
        time = end;
    }
    info.fullTime = {0, time + DelayBeforeNextAnimation};
    // The final cell stays claimed until the closing delay is over, not just until the piece
    // reaches it.
    info.addPointTimeframe(info.finalPoint, {info.fullTime.to, info.fullTime.to});
    if (info.newFruit) {
        // The entry exists, because the start point is the first cell of the first segment.
        info.pointDelays.find(info.newFruitPoint)->to += FruitCreationTime;
    }
}

void Core_FallDown::markCustomFruitSpawnsCells() {
    for (const auto& [p, creator] : algorithm->fallDownCustomFruitSpawns) {
        // Points outside the table are skipped.
        if (Cell* cell = algorithm->table->getCell(p)) {
            cell->fruitSpawn = true;
            cell->_smoothly_appearing = true;
        }
    }
}

void Core_FallDown::getDelaysOverPoint(Point initalPoint, PointMap<int>& pointDelays,
                                       int pauseBeforeStart) const {
    int place = placeOf(initalPoint);
    while (place != nowhere) {
        place = ways_[static_cast<std::size_t>(place)].nextTop;
        // A point that is already in the map ends the walk: an earlier call has covered what lies
        // above, and portals in a circle can't trap it. After a call for (3, 2), one for (3, 0)
        // adds only (3, 1) and (3, 2). The initial point itself is not added.
        if (place == nowhere || pointDelays.contains(pointOf(place))) {
            return;
        }
        Point p = pointOf(place);
        pointDelays.set(p, algorithm->taskPlanner.getMinDelayForPoint(p, pauseBeforeStart));
    }
}

} // namespace match3
