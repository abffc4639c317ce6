/*
 * Plays out the bonus in three steps: set off the special pieces on the board, turn normal pieces
 * into new ones, and set those off as well. The detonation loop keeps no list of its pieces. It
 * scans the table again before each pass, so it also meets pieces that a cascade has made or
 * moved. The table is changed at once, while the pictures are planned for after the tasks already
 * in the planner.
 */
#include "match3/board/pieces/default_bonus_score.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/combo_utils.h"
#include "match3/board/pieces/standart_combinations.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/board/timeline/core_states.h"

#include <algorithm>
#include <array>

namespace match3 {

namespace {

// By the number of colours that the board spawns: up to which special piece of the bonus a further
// colour joins. More colours mean fewer chance matches, so that the bonus comes to its end.
constexpr std::array addColorsOnIteration{0, 0, 0, 5, 15, 30, 50, 100};

// Type and direction are drawn together, so that a bomb cannot end up with the direction of a
// line.
struct BonusPiece {
    int type;
    int lineDirection;
};

} // namespace

Default_BonusScore::Default_BonusScore(Algorithm* algorithm, ComboUtils* comboUtils)
    : algorithm(algorithm), comboUtils(comboUtils) {}

// Score must be allowed before the bonus is added. The pass counter is reset here and not between
// the two loops, so that the limit on new colours runs over the whole bonus.
void Default_BonusScore::addBonusScore() {
    ShuffleMatch3Core* core = comboUtils->core;
    core->calculateDetonation.allowScore = true;
    core->game_status->addScore(BonusScore_NormalLevel);
    core->calculateDetonation.addCalculatedScore(BonusScore_NormalLevel);
    detonateIteration = 0;
    detonateSpecialFruitsOnBoard();
    placeSpecialFruits();
    detonateSpecialFruitsOnBoard();
}

void Default_BonusScore::addFruitColorsIfFew() {
    comboUtils->core->fruitSpawn.addFruitColorsIfFew(StandartCombinations::allowedColors);
}

// A special piece in a cell that cannot be swiped does not count. The detonation loop goes on
// while some cell passes this test, unless the detonation is cut short.
bool Default_BonusScore::hasSpecialFruit(const Cell* cell) {
    if (!Cell::canSwipeCell(cell) || !Cell::hasFruit(cell)) {
        return false;
    }
    int type = cell->fruit->type;
    return type == StandartFruitType::Bomb || type == StandartFruitType::Line ||
           type == StandartFruitType::Super;
}

PointPtr Default_BonusScore::getSpecialFruits() const {
    const Table& table = *algorithm->table;
    for (int y = table.height - 1; y >= 0; --y) {
        for (int x = 0; x < table.width; ++x) {
            if (hasSpecialFruit(table.getCell(x, y))) {
                return Point(x, y);
            }
        }
    }
    return std::nullopt;
}

void Default_BonusScore::detonateSpecialFruitsOnBoard() {
    ShuffleMatch3Core* core = comboUtils->core;
    for (PointPtr special = getSpecialFruits(); special && !core->detonation.isCutShort();
         special = getSpecialFruits()) {
        Fruit* piece = algorithm->table->getCell(*special)->fruit;
        // A count of 1 makes the piece go off in the coming detonation; a higher one is left to
        // run down.
        if (piece->delayedDetonation == 0) {
            piece->delayedDetonation = 1;
        }
        core->detonation.detonateAndFallDownMatching();

        // The limit is read anew in each pass. With 4 colours it is 15, so passes 0 to 15 add a
        // colour; 7 colours or more share the last entry.
        auto colours = static_cast<std::size_t>(core->fruitSpawn.getColorsCount());
        if (addColorsOnIteration[std::min(colours, addColorsOnIteration.size() - 1)] >=
            detonateIteration) {
            core->fruitSpawn.addFruitColor(StandartCombinations::allowedColors);
        }
        ++detonateIteration;
    }
}

void Default_BonusScore::placeSpecialFruits() {
    const std::array replacements{
        BonusPiece{StandartFruitType::Line, StandartFruitLineDirection::Horizontal},
        BonusPiece{StandartFruitType::Line, StandartFruitLineDirection::Vertical},
        BonusPiece{StandartFruitType::Bomb, FruitLineDirection::None},
    };
    ShuffleMatch3Core* core = comboUtils->core;
    int time = algorithm->taskPlanner.lastTaskEndFrame;
    PointList cells;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (Cell::hasFruit(cell) && cell->fruit->type == StandartFruitType::Normal) {
            cells.push_back(p);
        }
    });
    URandom::shuffleArray(cells);
    // Shuffling first makes the cut a random choice. The lower bound keeps a negative number of
    // moves from becoming a huge size, and the upper one keeps the list from growing: 12 moves
    // with 9 normal pieces give 9.
    cells.resize(
        std::min(cells.size(), static_cast<std::size_t>(std::max(0, core->game_status->moves()))));

    for (Point p : cells) {
        Shared<Fruit>& piece = algorithm->table->getCell(p)->fruit;
        Shared<Fruit> old = piece;
        BonusPiece bonus = URandom::getArrayRandomElement(replacements);
        piece = make<Fruit>(algorithm->NextID(), old->color, bonus.type, bonus.lineDirection);

        auto record = make<Default_DetonateInfo>();
        record->replacementFruit = piece;
        auto info = FigureDetonation::createFromPoint(p);
        info->addAnimationAction(p, StateChange::create(CoreStates::ShowShine, p, ReplacementTime,
                                                        time * 9 / 10, 0, nullptr, true));
        info->addAnimationAction(p, StateChange::create(DefaultFruitStates::PlaceBonusFruit, p,
                                                        ReplacementTime, time, old->ID,
                                                        std::move(record), true));
        info->addPointScore(p, BonusFruitScore, old);
        core->calculateDetonation.sendToAnimation(info);
        // Replacements overlap, as each lasts 350 but the next starts after 150: the third starts
        // at 300, before the first has ended.
        time += AddBonusFruitInterval;
    }
}

} // namespace match3
