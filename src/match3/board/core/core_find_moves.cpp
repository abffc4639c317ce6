/*
 * The board is copied into a padded flat array, where a neighbour is reached by adding a step, and
 * a fixed set of patterns is tried around the cells that hold a piece. Swapping the two steps
 * turns the patterns, so columns need no set of their own. Core_FindMoves runs the search, takes
 * over the list, scores it and hands one of the best moves to the view, or has the board shuffled
 * when there is none.
 */
#include "match3/board/core/core_find_moves.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <algorithm>
#include <array>

namespace match3 {

GameMoves& FindMoves::getAllPosibleMoves(Table* newTable) {
    readTable(*newTable);
    if (hasSpecial_) {
        findCombos();
    }
    result.clear();
    findMoves(newTable->width, newTable->height, 0);
    findMoves(newTable->height, newTable->width, 1); // every pattern turned by a quarter
    return result;
}

void FindMoves::readTable(const Table& table) {
    int stride = table.width + 2 * border;
    steps_ = {1, stride};
    // For a board 8 wide and 9 high the stride is 12 and the array has 12 x 13 = 156 places, with
    // cell (0, 0) at 2 x 12 + 2 = 26.
    looks_.resize(static_cast<std::size_t>(stride * (table.height + 2 * border)));
    hasSpecial_ = false;
    const Cell* cell = table.getCell(0, 0);
    for (int y = 0; y < table.height; ++y) {
        Look* look = &looks_[static_cast<std::size_t>((y + border) * stride + border)];
        for (int x = 0; x < table.width; ++x, ++cell, ++look) {
            look->point = {x, y};
            look->color = std::max(Cell::getCellColor(cell), 0);
            look->hasFruit = cell->fruit != nullptr;
            look->canSwipe = Cell::canSwipeCell(cell);
            look->isSpecial = look->hasFruit && cell->fruit->type != FruitType::Normal;
            // The array outlives the search, and findCombos is left out when no piece is special,
            // so old flags have to go here.
            look->isCombo = {};
            hasSpecial_ |= look->isSpecial;
        }
    }
}

void FindMoves::findCombos() {
    for (Look& look : looks_) {
        // This skips the border too, which can't be swiped, so a partner one step to the right or
        // up is still inside the array.
        if (!look.canSwipe) {
            continue;
        }
        for (std::size_t axis = 0; axis < 2; ++axis) {
            const Look& partner = *(&look + steps_[axis]);
            look.isCombo[axis] = (look.isSpecial || partner.isSpecial) && partner.canSwipe &&
                                 core->detonation.isMatchingCombo(look.point, partner.point);
        }
    }
}

// `axis` is the one that the patterns take for the horizontal.
void FindMoves::findMoves(int width, int height, std::size_t axis) {
    const int right = steps_[axis];
    const int up = steps_[1 - axis];
    const Look* first = &looks_[static_cast<std::size_t>(border * (right + up))];
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) {
            const Look* cell = first + x * right + y * up;
            if (!cell->hasFruit) {
                continue;
            }
            auto tryMove = [&](const Look* piece, const Look* target) {
                if (piece->color == cell->color && piece->canSwipe && target->canSwipe) {
                    pushMove(piece, target, right, up);
                }
            };
            // A pair is completed at either end, by a piece diagonal to the pair or by one a step
            // further along the same line.
            if (cell->color != 0 && cell[right].color == cell->color) {
                const Look* before = cell - right;
                const Look* behind = cell + 2 * right;
                tryMove(before + up, before);
                tryMove(before - up, before);
                tryMove(behind + up, behind);
                tryMove(behind - up, behind);
                tryMove(before - right, before);
                tryMove(behind + right, behind);
            }
            if (cell->color != 0 && cell[2 * right].color == cell->color) {
                const Look* between = cell + right;
                tryMove(between - up, between);
                tryMove(between + up, between);
            }
            // The flags go by the directions of the board, while right and up change places in the
            // second pass. Indexing by axis keeps each flag with its partner.
            if (cell->isCombo[axis]) {
                pushCombo(cell, cell + right);
            }
            if (cell->isCombo[1 - axis]) {
                pushCombo(cell, cell + up);
            }
        }
    }
}

// The move gives the cells that will line up with the piece in its new place.
void FindMoves::pushMove(const Look* piece, const Look* target, int right, int up) {
    constexpr int furthest = 4;
    std::array<Point, 4 * furthest> lined;
    std::size_t count = 0;
    for (int axis : {up, right}) {
        std::size_t before = count;
        for (int step : {axis, -axis}) {
            // The count starts beside the target and stops at the piece, which will have left its
            // cell by then. The piece has a colour other than 0, so the border stops it as well.
            const Look* cell = target + step;
            for (int i = 0; i < furthest && cell != piece && cell->color == piece->color; ++i) {
                lined[count++] = cell->point;
                cell += step;
            }
        }
        // Fewer than two along one axis make no line with the piece. Two to the right and one
        // above leave a list of two; two and two give four.
        if (count - before < 2) {
            count = before;
        }
    }
    GameMove& move = result.emplace_back(piece->point, target->point);
    move.detonate.assign(lined.data(), lined.data() + count);
}

void FindMoves::pushCombo(const Look* piece, const Look* partner) {
    GameMove& move = result.emplace_back(piece->point, partner->point);
    move.combo = true;
    move.detonate.push_back(partner->point);
}

void Core_FindMoves::init(ShuffleMatch3Core* newCore) {
    CoreStage::init(newCore);
    solver = FindMoves(newCore);
}

GameMoves& Core_FindMoves::getAllPossibleMoves() {
    return solver.getAllPosibleMoves(algorithm->table);
}

void Core_FindMoves::setMoveScore(GameMove& move) const {
    // A combo gets 10 + 1 = 11 and a plain line of three gets 2, so a combo wins unless a move
    // lines up eleven cells or more.
    move.score = (move.combo ? 10 : 0) + static_cast<int>(move.detonate.size());
}

void Core_FindMoves::findPossibleMoves() {
    if (core->solver.isSolverStatisticsMode) {
        return;
    }
    GameMoves& found = getAllPossibleMoves();
    if (found.empty()) {
        moves.clear();
        core->shuffle.shuffle(false, false);
        return;
    }
    // Saves a copy: the solver is left with the old list, which it clears at its next search.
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
    // There is at least one candidate, since best is the score of some move. The pointer leads
    // into moves, so it holds only until the next search replaces them.
    const GameMove* hint = URandom::getArrayRandomElement(candidates);
    if (AnimationInterface* view = algorithm->animation.get()) {
        view->setHintInfo(hint);
    }
}

} // namespace match3
