/*
 * Plays a game with actions drawn from a seed and folds the text of their records, and at last the
 * board, into one number. The game's global random source and the separate one for choosing
 * actions are both seeded before the board is made. The board is checked after each action, and
 * the first fault ends the play.
 */
#include "random_play.h"

#include "engine/values/random.h"
#include "match3/board/core/board_check.h"
#include "record_text.h"

#include <gtest/gtest.h>

#include <string_view>

namespace match3 {

namespace {

class Hash {
public:
    void add(std::string_view text) {
        for (char letter : text) {
            value_ = (value_ ^ static_cast<unsigned char>(letter)) * 0x100000001b3;
        }
    }
    std::uint64_t value() const { return value_; }

private:
    std::uint64_t value_ = 0xcbf29ce484222325;
};

void actAtRandom(BoardGame& game, RandomSource& chance, const GameMoves& moves) {
    const Table& table = game.table();
    Point p;
    // The last column is left out, so that the neighbour at p.x + 1 is on the board.
    p.x = chance.below(table.width - 1);
    p.y = chance.below(table.height);
    // Of 20 numbers, 0 and 1 are boosters, 2 to 4 swap with the right neighbour even if nothing
    // matches, and the other 15 take a possible move if there is one.
    int kind = chance.below(20);
    if (kind == 0) {
        game.applyBooster(Booster::Stripes, p);
    } else if (kind == 1) {
        game.applyBooster(Booster::Bomb, p);
    } else if (kind < 5 || moves.empty()) {
        game.swap(p, p + Point(1, 0));
    } else {
        const GameMove& move =
            moves[static_cast<std::size_t>(chance.below(static_cast<int>(moves.size())))];
        game.swap(move.swipe, move.to);
    }
}

} // namespace

std::uint64_t RandomPlay::play() const {
    seedGlobalRandom(seed);
    SeededRandom chance(seed);
    BoardGame game(rows, {.level = level});
    game.core->game_status->setMoves(actions + 1);
    game.open();

    Hash hash;
    for (int i = 0; i < actions; ++i) {
        // This is a copy, because actAtRandom still refers to one of its moves while the swap
        // changes the game.
        GameMoves moves = game.core->findMoves.moves;
        if (beforeEach) {
            beforeEach(game);
        }
        actAtRandom(game, chance, moves);
        for (const auto& record : game.view.records) {
            hash.add(recordText(*record));
        }
        std::string fault = game.core->detonation.isCutShort() ? "the action didn't come to rest"
                                                               : findBoardFault(*game.core);
        if (!fault.empty()) {
            ADD_FAILURE() << "seed " << seed << ", action " << i << ": " << fault;
            break;
        }
    }
    for (const std::string& row : game.picture()) {
        hash.add(row);
    }
    return hash.value();
}

} // namespace match3
