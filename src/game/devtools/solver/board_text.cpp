/*
 * Writes a board and its aims as text for a terminal. boardText() goes through the table row by
 * row and lets cellText() choose sign, colour and underline, while aimsText() lists what is left
 * of each aim, or the score if `multitask` is set.
 */
#include "game/devtools/solver/board_text.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/pieces/standart_ids.h"

#include <fmt/format.h>

#include <array>

namespace game {

namespace {

// Terminal colours by the piece's colour: none, green, yellow, violet, orange, red, blue, pink.
constexpr std::array colours{250, 40, 226, 135, 208, 196, 33, 213};

std::string_view signOf(const Fruit& piece) {
    if (piece.type == StandartFruitType::Normal) {
        return "●";
    }
    if (piece.type == StandartFruitType::Line) {
        return piece.lineDirection == StandartFruitLineDirection::Vertical ? "║" : "═";
    }
    if (piece.type == StandartFruitType::Bomb) {
        return "✹";
    }
    if (piece.type == StandartFruitType::XFour) {
        return "✚";
    }
    // Every type not handled above shares the diamond.
    return piece.type == StandartFruitType::Super ? "★" : "◆";
}

std::string cellText(const Cell& cell) {
    // Two blanks, as wide as a sign and its space, keep the columns aligned.
    if (!cell.showable) {
        return "  ";
    }
    std::string sign = cell.hasTopLayers ? "▒" : "·";
    int colour = colours[0];
    if (cell.fruit) {
        // The hatching replaces the piece's sign, but the piece still gives its colour.
        sign = cell.hasTopLayers ? "▒" : signOf(*cell.fruit);
        auto index = static_cast<std::size_t>(cell.fruit->color);
        // A colour beyond the table falls back to the first entry.
        colour = index < colours.size() ? colours[index] : colours[0];
    }
    // Colour 1 over a bottom layer gives "38;5;40;4", green and underlined. The reset stands
    // before the space, so the underline doesn't run into the next cell.
    return fmt::format("\x1b[38;5;{}{}m{}\x1b[0m ", colour, cell.hasBottomLayers ? ";4" : "", sign);
}

} // namespace

std::string boardText(const ShuffleMatch3Core& game) {
    const Table& table = *game.algorithm->table;
    std::string text;
    for (int y = table.height - 1; y >= 0; --y) {
        for (int x = 0; x < table.width; ++x) {
            text += cellText(*table.getCell(x, y));
        }
        text += '\n';
    }
    return text;
}

std::string aimsText(const ShuffleMatch3Core& game) {
    const AimList& aims = *game.game_status->tasks;
    if (aims.multitask) {
        return fmt::format("{} of {} points", aims.scoreCollected, aims.totalScore);
    }
    std::string text;
    for (const auto& aim : aims.aimParts) {
        // Without a positive tag, or if the mapping has no name for it, the type's name is used
        // below.
        OptionalText tag =
            aim->taskTag > 0
                ? FeatureManager::Instance().aimTaskTagMapping.invertValue(aim->taskTag)
                : std::nullopt;
        text += fmt::format("{}{}: {} left", text.empty() ? "" : ", ",
                            tag.value_or(aim->aimInfo->taskTypeName), aim->remaining);
    }
    return text;
}

} // namespace game
