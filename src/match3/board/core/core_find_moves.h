#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/core/game_move.h"
#include "match3/fwd.h"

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
    ShuffleMatch3Core* core;
    Table* table = nullptr;
    GameMoves result;
    std::vector<int> colors_; // by the cell's place in the table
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
