#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/core/game_move.h"
#include "match3/fwd.h"

#include <array>
#include <cstddef>
#include <vector>

namespace match3 {

// Lists every swap that would complete a line, found by known patterns around pairs of equal
// pieces, and every swap of special pieces that is a combo. A move that several pairs lead to is
// listed as often.
class FindMoves {
public:
    explicit FindMoves(ShuffleMatch3Core* core) : core(core) {}

    GameMoves& getAllPosibleMoves(Table* newTable); // good until the next search

private:
    // What the patterns ask of a cell. The board is copied into a plain array with a border of
    // empty cells, so that no pattern has to ask where the board ends.
    struct Look {
        Point point;
        int color = 0; // by which the piece is matched, or 0
        bool hasFruit = false;
        bool canSwipe = false;
        bool isSpecial = false;
        std::array<bool, 2> isCombo{}; // with the piece to the right, with the one above
    };
    static constexpr int border = 2; // the patterns reach no further

    void readTable(const Table& table);
    void findCombos();
    void findMoves(int width, int height, std::size_t axis);
    void pushMove(const Look* piece, const Look* target, int right, int up);
    void pushCombo(const Look* piece, const Look* partner);

    ShuffleMatch3Core* core;
    GameMoves result;
    std::vector<Look> looks_;
    std::array<int, 2> steps_{}; // from a cell to the right one, and to the one above
    bool hasSpecial_ = false;    // any cell
};

// After every action: gives the view one of the best next moves as a hint, or shuffles.
class Core_FindMoves : public CoreStage {
public:
    GameMoves moves; // of the last search

    void init(ShuffleMatch3Core* newCore);

    GameMoves& getAllPossibleMoves(); // good until the next search
    void findPossibleMoves();
    void setMoveScore(GameMove& move) const;

private:
    FindMoves solver{nullptr};
};

} // namespace match3
