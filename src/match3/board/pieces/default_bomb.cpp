/*
 * Creates bombs where lines of a figure cross, and detonates them alone or as a swapped pair. A
 * bomb goes off twice: the first blast leaves it in its cell with a mark in delayedDetonation, and
 * a later bombFruit call reads the mark, removes the piece and blasts again. Both blasts run
 * through detonateBombAnimation, which computes the cells hit and their times, then records the
 * animation and spreads the detonation.
 */
#include "match3/board/pieces/default_bomb.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/combo_utils.h"
#include "match3/board/pieces/standart_ids.h"

namespace match3 {

namespace {

bool isBomb(const Fruit* piece) { return piece && piece->type == StandartFruitType::Bomb; }

} // namespace

Default_Bomb::Default_Bomb(Algorithm* algorithm, ComboUtils* comboUtils)
    : algorithm(algorithm), comboUtils(comboUtils) {}

// Considers only the first intersection, and makes no bomb if its piece has no ordinary colour or
// may not be replaced.
void Default_Bomb::placeBombInFigure(FigureDetonation* info) {
    if (info->figure.intersections.empty()) {
        return;
    }
    Point place = info->figure.intersections.front();
    const Cell* cell = algorithm->table->getCell(place);
    if (!Cell::hasFruit(cell) || !comboUtils->isColorSupportedForCombos(cell->fruit) ||
        !comboUtils->canPlaceFruit(place, cell->fruit, info)) {
        return;
    }
    // The bomb inherits the colour of the piece it replaces. It is not put into the cell here but
    // noted in replaceFruitsDuringDetonation, which also makes canPlaceFruit refuse this place
    // from now on.
    auto piece = make<Fruit>(algorithm->NextID(), cell->fruit->color, StandartFruitType::Bomb,
                             FruitLineDirection::None);
    info->figureCenter = place;
    info->addPointScore(place, CreateBombScore * comboUtils->getIterationCoeficient(), cell->fruit);
    comboUtils->core->solver.onFruitCreated(piece);
    info->replaceFruitsDuringDetonation.set(place, std::move(piece));
}

// Runs one step of a bomb's detonation and returns nothing while it is still waiting. The cell has
// to hold a piece.
std::optional<FruitDetonationResult> Default_Bomb::bombFruit(int delay, FigureDetonation* info,
                                                             Point p, Cell* cell) {
    Shared<Fruit> piece = cell->fruit;
    int stage = piece->delayedDetonation;
    // Counts down without a blast: a bomb at 3 becomes 2, then 1, and the third call goes on
    // below.
    if (stage >= 2) {
        --piece->delayedDetonation;
        return std::nullopt;
    }
    int radius = stage == BombRadius2Next ? 2 : 1;
    int state = DefaultFruitStates::DetonateBomb1;
    // The final blast: the piece leaves the cell and the score is given here, not at the first
    // blast. The local `piece` keeps it alive for its ID and colour below.
    if (stage == BombRadius1Next || stage == BombRadius2Next) {
        state = DefaultFruitStates::DetonateBomb2;
        cell->fruit = nullptr;
        info->waitUntilMovedownDoneBeforeDetonation = true;
        info->addPointScore(p, DetonateBombScore * comboUtils->getIterationCoeficient(), piece);
    } else {
        // The first blast has radius 1 and leaves the bomb in place, marked for the final one.
        piece->delayedDetonation = BombRadius1Next;
    }
    detonateBombAnimation(delay, info, p, radius, piece->ID, state);
    comboUtils->core->aims.onAimIsCollected(delay, info, p, comboUtils->Task_AimFruits,
                                            piece->color);
    return comboUtils->createFruitNormalResult(std::move(piece), delay);
}

void Default_Bomb::detonateBombAnimation(int delay, FigureDetonation* info, Point p, int bombRadius,
                                         int textureId, int state) {
    beforeBombDetonationCallback(p, info, delay);
    auto record = make<Default_DetonateInfo>();
    record->bombRadius = bombRadius;
    // Maps each cell hit to the time the blast reaches it. It has to be filled before
    // expandDetonation, and the same call yields the duration for the animation.
    PointMap<int> expansion;
    int duration = expandForBomb(p, expansion, delay, bombRadius);
    info->addAnimationAction(
        p, StateChange::create(state, p, duration, delay, textureId, std::move(record), true));
    comboUtils->core->calculateDetonation.expandDetonation(expansion, info);
    afterBombDetonationCallback(p, info, delay);
}

// Adds square rings around p, not p itself, and returns the animation's length without the delay.
// Radius 1 hits 8 cells at delay + 700 and lasts 1000. Radius 2 hits 8 cells at delay + 300 and 16
// more at delay + 400, and lasts 400.
int Default_Bomb::expandForBomb(Point p, PointMap<int>& expansion, int delay, int radius) const {
    const Table* table = algorithm->table;
    int ringStart = delay + (radius == 1 ? 700 : 300);
    for (int k = 1; k <= radius; ++k, ringStart += 100) {
        // Around the ring from its lower left corner, up first.
        Point at = p + Point(-k, -k);
        for (Point step : {Point(0, 1), Point(1, 0), Point(0, -1), Point(-1, 0)}) {
            // A side of 2k steps stops short of the next corner, so each cell of the ring is
            // visited once: 4 * 2 = 8 for k = 1, 16 for k = 2.
            for (int i = 0; i < 2 * k; ++i) {
                addPointToExpansion(at, expansion, table, ringStart);
                at = at + step;
            }
        }
    }
    return radius == 1 ? 1000 : 100 * radius + 200;
}

void Default_Bomb::addPointToExpansion(Point p, PointMap<int>& expansion, const Table* table,
                                       int delay) const {
    // Cells off the board are dropped. getCell accepts the spawn row, so a bomb in the top row
    // reaches into it.
    if (table->getCell(p)) {
        expansion.set(p, delay);
    }
}

// Merges two bombs: `other` is consumed without a blast of its own, and the one at `centre` blasts
// with radius 2 at once.
void Default_Bomb::detonateBombBomb(int delay, Point centre, Point other) {
    auto info = FigureDetonation::createFromPoint(centre);
    beforeErasingOtherInBombBomb(other, info, delay);
    comboUtils->simpleEraseCell(delay, info, other);
    info->addFigureScore(comboUtils->getIterationCoeficient());
    Shared<Fruit> piece = algorithm->table->getCell(centre)->fruit;
    // Makes bombFruit treat the next hit as the final blast, with radius 2 again instead of 1.
    piece->delayedDetonation = BombRadius2Next;
    detonateBombAnimation(delay, info, centre, 2, piece->ID, DefaultFruitStates::DetonateBomb1);
    // Comes last, once the erasure, the score and the blast are all recorded in `info`.
    comboUtils->core->calculateDetonation.sendToAnimation(info);
}

// With `detonate` false it only tells whether the swap is a pair of bombs and changes nothing.
// Otherwise the blast is centred on the swap's destination.
bool Default_Bomb::comboProcessor(const SwipeInfo& swipe, bool detonate) {
    if (!isBomb(swipe.swipeCell->fruit) || !isBomb(swipe.toCell->fruit)) {
        return false;
    }
    if (detonate) {
        detonateBombBomb(0, swipe.to, swipe.swipe);
    }
    return true;
}

} // namespace match3
