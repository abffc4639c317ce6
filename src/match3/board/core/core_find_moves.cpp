#include "match3/board/core/core_find_moves.h"

#include "framework/core/random.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <algorithm>
#include <array>

namespace match3 {

GameMoves& FindMoves::getAllPosibleMoves(Table* newTable) {
    readTable(*newTable);
    result.clear();
    int up = newTable->width + 2 * border;
    findMoves(newTable->width, newTable->height, 1, up);
    findMoves(newTable->height, newTable->width, up, 1); // every pattern turned by a quarter
    return result;
}

void FindMoves::readTable(const Table& table) {
    int stride = table.width + 2 * border;
    looks_.resize(static_cast<std::size_t>(stride * (table.height + 2 * border)));
    const Cell* cell = table.getCell(0, 0);
    for (int y = 0; y < table.height; ++y) {
        Look* look = &looks_[static_cast<std::size_t>((y + border) * stride + border)];
        for (int x = 0; x < table.width; ++x, ++cell, ++look) {
            look->point = {x, y};
            look->color = std::max(Cell::getCellColor(cell), 0);
            look->hasFruit = cell->fruit != nullptr;
            look->canSwipe = Cell::canSwipeCell(cell);
            look->isSpecial = look->hasFruit && cell->fruit->type != FruitType::Normal;
        }
    }
}

// `right` and `up` are the steps of the search; in the second scan it lies on its side.
void FindMoves::findMoves(int width, int height, int right, int up) {
    const Look* first = &looks_[static_cast<std::size_t>(border * (right + up))];
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) {
            const Look* cell = first + x * right + y * up;
            if (!cell->hasFruit) {
                continue;
            }
            if (cell->color != 0 && cell[right].color == cell->color) {
                const Look* before = cell - right;
                const Look* behind = cell + 2 * right;
                pushIfSame(cell->color, before + up, before, right, up);
                pushIfSame(cell->color, before - up, before, right, up);
                pushIfSame(cell->color, behind + up, behind, right, up);
                pushIfSame(cell->color, behind - up, behind, right, up);
                pushIfSame(cell->color, before - right, before, right, up);
                pushIfSame(cell->color, behind + right, behind, right, up);
            }
            if (cell->color != 0 && cell[2 * right].color == cell->color) {
                const Look* between = cell + right;
                pushIfSame(cell->color, between - up, between, right, up);
                pushIfSame(cell->color, between + up, between, right, up);
            }
            pushIfCombo(cell, cell + right);
            pushIfCombo(cell, cell + up);
        }
    }
}

// The move gives the cells that will line up with the piece in its new place.
void FindMoves::pushIfSame(int color, const Look* piece, const Look* target, int right, int up) {
    if (piece->color != color || !piece->canSwipe || !target->canSwipe) {
        return;
    }
    constexpr int furthest = 4;
    std::array<Point, 4 * furthest> lined;
    std::size_t count = 0;
    for (int axis : {up, right}) {
        std::size_t before = count;
        for (int step : {axis, -axis}) {
            const Look* cell = target + step;
            for (int i = 0; i < furthest && cell != piece && cell->color == color; ++i) {
                lined[count++] = cell->point;
                cell += step;
            }
        }
        if (count - before < 2) {
            count = before;
        }
    }
    GameMove& move = result.emplace_back();
    move.swipe = piece->point;
    move.to = target->point;
    move.detonate.assign(lined.data(), lined.data() + count);
}

void FindMoves::pushIfCombo(const Look* piece, const Look* partner) {
    if ((piece->isSpecial || partner->isSpecial) && piece->canSwipe && partner->canSwipe &&
        core->detonation.isMatchingCombo(piece->point, partner->point)) {
        GameMove& move = result.emplace_back();
        move.swipe = piece->point;
        move.to = partner->point;
        move.combo = true;
        move.detonate.push_back(partner->point);
    }
}

void Core_FindMoves::init(ShuffleMatch3Core* newCore) {
    CoreStage::init(newCore);
    solver = FindMoves(newCore);
}

GameMoves& Core_FindMoves::getAllPossibleMoves() {
    return solver.getAllPosibleMoves(algorithm->table);
}

void Core_FindMoves::setMoveScore(GameMove& move) const {
    move.score = (move.combo ? 10 : 0) + static_cast<int>(move.detonate.size());
}

void Core_FindMoves::findPossibleMoves() {
    if (core->solver.isSolverStatisticsMode) {
        return;
    }
    GameMoves& found = getAllPossibleMoves();
    if (found.empty()) {
        core->shuffle.shuffle(false, false);
        return;
    }
    std::swap(moves, found);
    int best = 0;
    for (GameMove& move : moves) {
        setMoveScore(move);
        best = std::max(best, move.score);
    }
    List<const GameMove*> candidates;
    for (const GameMove& move : moves) {
        if (move.score == best) {
            candidates.push_back(&move);
        }
    }
    const GameMove* hint = URandom::getArrayRandomElement(candidates);
    if (AnimationInterface* view = algorithm->animation.get()) {
        view->setHintInfo(hint);
    }
}

} // namespace match3
