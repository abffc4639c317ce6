#include "match3/board/core/board_check.h"

#include "match3/board/core/shuffle_match3_core.h"

#include <fmt/format.h>

#include <algorithm>

namespace match3 {

namespace {

std::string findCellFault(const ShuffleMatch3Core& core, const Cell& cell, Point p) {
    for (const auto& [id, count] : cell.activeLayers) {
        if (count < 0) {
            return fmt::format("{} has {} layers of kind {}", p.ToString(), count, id);
        }
    }
    if (cell.fruit && (!cell.showable || p.y == core.algorithm->table->height)) {
        return fmt::format("a piece stands outside the board, in {}", p.ToString());
    }
    const Core_FallDown& fallDown = core.fallDown;
    if (fallDown.getMoveLevel(p) > 0 && Cell::canFallDown(&cell) &&
        fallDown.getPossibleDirectionDiagonal(p) != 0) {
        return fmt::format("from {} something can still fall", p.ToString());
    }
    return {};
}

} // namespace

std::string findBoardFault(ShuffleMatch3Core& core) {
    Table& table = *core.algorithm->table;
    List<const Fruit*> pieces;
    for (int y = 0; y <= table.height; ++y) {
        for (int x = 0; x < table.width; ++x) {
            const Cell& cell = *table.getCell(x, y);
            std::string fault = findCellFault(core, cell, {x, y});
            if (!fault.empty()) {
                return fault;
            }
            if (cell.fruit) {
                pieces.push_back(cell.fruit);
            }
        }
    }
    std::sort(pieces.begin(), pieces.end());
    if (std::adjacent_find(pieces.begin(), pieces.end()) != pieces.end()) {
        return "a piece stands in two cells";
    }
    Figures figures = core.findFigures.findFigures();
    if (!figures.empty()) {
        return fmt::format("pieces still match at {}", figures[0].lines[0].begin.ToString());
    }
    if (core.game_status->moves() < 0) {
        return "the moves are negative";
    }
    if (const AimList* aims = core.game_status->tasks) {
        for (const auto& aim : aims->aimParts) {
            if (aim->remaining < 0 || aim->collected < 0) {
                return fmt::format("aim {} has a negative count", aim->partId);
            }
        }
    }
    return {};
}

} // namespace match3
