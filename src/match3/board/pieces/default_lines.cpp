/*
 * Makes line pieces from matches of four, sets them off, and handles swaps of a line with a line
 * or a bomb. The ways to fire a line meet in createLineEffect, which plans the picture, collects
 * the reached cells with their times and hands them to the core's calculateDetonation. A piece hit
 * in a running detonation works on the figure it is given, while swaps and the booster create
 * their own figure and must send it to the animation at the end.
 */
#include "match3/board/pieces/default_lines.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/combo_utils.h"
#include "match3/board/pieces/standart_ids.h"

namespace match3 {

namespace {

bool isLine(const Fruit* piece) { return piece && piece->type == StandartFruitType::Line; }

// The propagation time stays at the record's default unless the caller changes it.
Shared<LineDetonationInfo> effectOf(int direction) {
    auto record = make<LineDetonationInfo>();
    record->lineDirection = direction;
    return record;
}

} // namespace

Default_Lines::Default_Lines(Algorithm* algorithm, ComboUtils* comboUtils)
    : algorithm(algorithm), comboUtils(comboUtils) {}

// Takes a figure of exactly one run of exactly four; longer runs and crossing runs are left alone.
// The new piece is not put into the table here but recorded on the figure as the replacement for
// its cell.
void Default_Lines::placeLineInFigure(FigureDetonation* info) {
    const Figure& figure = info->figure;
    if (figure.lines.size() != 1 || figure.lines[0].size() != 4 ||
        !comboUtils->isColorSupportedForCombos(info->figureCenterFruit)) {
        return;
    }
    const Line& match = figure.lines[0];
    ShuffleMatch3Core* core = comboUtils->core;
    PointPtr place =
        comboUtils->findEmptySpaceForSpecialFruit(match, core->swipe.getLastSwipeInfo(), info);
    if (!place) {
        return;
    }
    Shared<Fruit> old = algorithm->table->getCell(*place)->fruit;
    // The piece clears across its match: four in a column, say x = 3 and y = 2 to 5, give a
    // horizontal line.
    bool vertical = match.begin.x == match.end.x;
    auto piece = make<Fruit>(algorithm->NextID(), old->color, StandartFruitType::Line,
                             vertical ? StandartFruitLineDirection::Horizontal
                                      : StandartFruitLineDirection::Vertical);
    info->figureCenter = *place;
    info->addPointScore(*place, CreateLineScore * comboUtils->getIterationCoeficient(), old);
    // This has to come before the move below, which leaves `piece` empty.
    core->solver.onFruitCreated(piece);
    info->replaceFruitsDuringDetonation.set(*place, std::move(piece));
}

std::optional<FruitDetonationResult> Default_Lines::lineFruit(int delay, FigureDetonation* info,
                                                              Point p, Cell* cell) {
    // A waiting piece stays in its cell and loses one count per hit: from 3, two hits give no
    // result and the third sets it off. Counts of 0 and 1 go off at once.
    if (cell->fruit->delayedDetonation >= 2) {
        --cell->fruit->delayedDetonation;
        return std::nullopt;
    }
    // The cell is emptied before the effect is worked out, so that whatever the effect sets off
    // finds no piece here.
    Shared<Fruit> piece = std::exchange(cell->fruit, nullptr);
    info->addPointScore(p, DetonateLineScore * comboUtils->getIterationCoeficient(), piece);
    createLineEffect(delay, info, p, piece->ID, effectOf(piece->lineDirection));
    comboUtils->core->aims.onAimIsCollected(delay, info, p, comboUtils->Task_AimFruits,
                                            piece->color);
    return comboUtils->createFruitNormalResult(std::move(piece), delay);
}

// The two callbacks enclose the whole effect, expansion included. Both axes go into one map and
// are expanded in a single call. The centre is not part of that map, so callers have to deal with
// its piece themselves.
void Default_Lines::createLineEffect(int delay, FigureDetonation* info, Point p, int textureId,
                                     Shared<LineDetonationInfo> record) {
    beforeLineDetonationCallback(p, info, delay);
    info->addAnimationAction(p,
                             StateChange::create(DefaultFruitStates::DetonateLine, p,
                                                 DetonationTime, delay, textureId, record, true));
    PointMap<int> expansion;
    bool both = record->lineDirection == StandartFruitLineDirection::Both;
    if (both || record->lineDirection == StandartFruitLineDirection::Horizontal) {
        propagateLine(Point::Horizontal, delay, p, expansion, record->linePropagationTime);
    }
    if (both || record->lineDirection == StandartFruitLineDirection::Vertical) {
        propagateLine(Point::Vertical, delay, p, expansion, record->linePropagationTime);
    }
    comboUtils->core->calculateDetonation.expandDetonation(expansion, info);
    afterLineDetonationCallback(p, info, delay);
}

// Steps outwards from p to both sides at once, far enough to reach the other edge from anywhere on
// the board. Places without a cell are passed over and do not stop the line. With p at x = 2, 60
// per cell and no delay, x = 1 and x = 3 are hit at 60 and x = 8 at 360.
void Default_Lines::propagateLine(Point::Modifier axis, int delay, Point p,
                                  PointMap<int>& expansion, int linePropagationTime) const {
    const Table& table = *algorithm->table;
    int length = axis({table.width, table.height}).x;
    for (int i = 1; i < length; ++i) {
        for (Point reached : {p + axis({i, 0}), p + axis({-i, 0})}) {
            if (table.getCell(reached)) {
                expansion.set(reached, delay + i * linePropagationTime);
            }
        }
    }
}

// The centre may lie beyond the edge, as beside a swap at the border; that line is then left out.
// The texture id is 0 because no piece belongs to this effect.
void Default_Lines::addLineSplashIfCan(int delay, FigureDetonation* info, Point centre,
                                       Shared<LineDetonationInfo> record) {
    if (algorithm->table->getCell(centre)) {
        createLineEffect(delay, info, centre, 0, std::move(record));
    }
}

// The directions of the two pieces do not matter: both cells are erased, and one effect in both
// directions starts from the centre.
void Default_Lines::detonateLineLine(int delay, Point centre, Point other) {
    auto info = FigureDetonation::createFromPoint(centre);
    comboUtils->simpleEraseCell(delay, info, centre);
    beforeErasingOtherInLineLine(other, info, delay);
    comboUtils->simpleEraseCell(delay, info, other);
    info->addFigureScore(comboUtils->getIterationCoeficient());
    addLineSplashIfCan(delay, info, centre, effectOf(StandartFruitLineDirection::Both));
    comboUtils->core->calculateDetonation.sendToAnimation(info);
}

// Three columns, the middle one first, and then three rows.
void Default_Lines::detonateLineBomb(int delay, Point centre, Point other) {
    auto info = FigureDetonation::createFromPoint(centre);
    comboUtils->simpleEraseCell(delay, info, centre);
    beforeErasingOtherInLineBomb(other, info, delay);
    comboUtils->simpleEraseCell(delay, info, other);
    info->addFigureScore(comboUtils->getIterationCoeficient());

    auto wideEffect = [](int direction) {
        auto record = effectOf(direction);
        record->linePropagationTime = 60;
        record->shouldPlayLineBombBlink = true;
        return record;
    };
    // The records are shared, one by the two outer columns and one by the three rows, so a change
    // to one shows in each effect that uses it. The middle column needs its own because it alone
    // plays the centre picture.
    auto column = wideEffect(StandartFruitLineDirection::Vertical);
    auto middleColumn = wideEffect(StandartFruitLineDirection::Vertical);
    middleColumn->shouldPlayLineBombCenter = true;
    auto row = wideEffect(StandartFruitLineDirection::Horizontal);

    // The rows wait for the columns: on a board 9 high an outer column reaches its last cell at
    // 150 + 8 * 60 = 630 at the latest, before the first row starts at 700. From a height of 11
    // on, the two can overlap.
    addLineSplashIfCan(delay, info, centre, middleColumn);
    addLineSplashIfCan(delay + 150, info, centre + Point(-1, 0), column);
    addLineSplashIfCan(delay + 150, info, centre + Point(1, 0), column);
    addLineSplashIfCan(delay + 700, info, centre, row);
    addLineSplashIfCan(delay + 745, info, centre + Point(0, -1), row);
    addLineSplashIfCan(delay + 745, info, centre + Point(0, 1), row);
    comboUtils->core->calculateDetonation.sendToAnimation(info);
}

void Default_Lines::applyLineBooster(Point p) {
    auto info = FigureDetonation::createFromPoint(p);
    info->addAnimationAction(p, StateChange::create(DefaultFruitStates::LineBoosterAnimation, p,
                                                    1000, 0, 0, nullptr, true));
    Core_CalculateDetonation& calculation = comboUtils->core->calculateDetonation;
    // The chosen cell is hit separately, since the line effect leaves out its own centre.
    calculation.processFigurePoint(info, p, 0);
    createLineEffect(0, info, p, 0, effectOf(StandartFruitLineDirection::Both));
    calculation.sendToAnimation(info);
}

// Returns whether the swap is a combination of this class; with `detonate` false nothing is
// changed. Either cell may be empty. A line with a normal or super piece is refused here. The
// effect is centred on the cell that the swipe went to.
bool Default_Lines::comboProcessor(const SwipeInfo& swipe, bool detonate) {
    const Fruit* from = swipe.swipeCell->fruit;
    const Fruit* to = swipe.toCell->fruit;
    if (!isLine(from) && !isLine(to)) {
        return false;
    }
    const Fruit* partner = isLine(from) ? to : from;
    bool withBomb = partner && partner->type == StandartFruitType::Bomb;
    if (!isLine(partner) && !withBomb) {
        return false;
    }
    if (detonate && withBomb) {
        detonateLineBomb(0, swipe.to, swipe.swipe);
    } else if (detonate) {
        detonateLineLine(0, swipe.to, swipe.swipe);
    }
    return true;
}

} // namespace match3
