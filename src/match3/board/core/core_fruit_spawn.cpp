/*
 * Decides which pieces come to the board, at the start and while others fall. Colours are drawn
 * from a list with a probability for each, matched by index, so a change to the colours calls for
 * new probabilities. Creators may supply other pieces in place of normal ones. At the start the
 * level's own pieces are put down first, and the rest is filled in around them without completing
 * a match, as far as the colours allow.
 */
#include "match3/board/core/core_fruit_spawn.h"

#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/standart_ids.h"

#include <fmt/format.h>

#include <algorithm>

namespace match3 {

namespace {

bool contains(const std::vector<int>& colors, int color) {
    return std::find(colors.begin(), colors.end(), color) != colors.end();
}

} // namespace

Core_FruitSpawn::ProbabilityPair Core_FruitSpawn::assistanceConfig(LevelAssistanceType type) {
    switch (type) {
    case LevelAssistanceType::Probability1Fruit20:
        return {.fruits = 1, .increase = 2.0F};
    case LevelAssistanceType::Probability1Fruit25:
        return {.fruits = 1, .increase = 2.5F};
    case LevelAssistanceType::Probability1Fruit28:
        return {.fruits = 1, .increase = 2.8F};
    case LevelAssistanceType::Probability2Fruit14:
        return {.fruits = 2, .increase = 1.4F};
    case LevelAssistanceType::Probability2Fruit15:
        return {.fruits = 2, .increase = 1.5F};
    case LevelAssistanceType::Probability2Fruit16:
        return {.fruits = 2, .increase = 1.6F};
    default:
        return {};
    }
}

void Core_FruitSpawn::init(ShuffleMatch3Core* newCore) {
    CoreStage::init(newCore);
    fruit_colors_int = core->extension_level_info->fruitColors;
    // The list of colours has to be complete, with the one that this may add, before probabilities
    // are made for it.
    initHardAssistAddFruit();
    initFruitProbabilities();
    initDefaultFruitSpawnPoints();
}

void Core_FruitSpawn::initHardAssistAddFruit() {
    if (algorithm->fullLevelInfo.assistanceType == LevelAssistanceType::HardAssistAddFruit) {
        addFirstMissing({StandartFruitColor::Green, StandartFruitColor::Yellow,
                         StandartFruitColor::Violet, StandartFruitColor::Orange,
                         StandartFruitColor::Red, StandartFruitColor::Blue});
    }
}

void Core_FruitSpawn::initFruitProbabilities() {
    auto [fruits, increase] = assistanceConfig(algorithm->fullLevelInfo.assistanceType);
    probabilities = createProbabilities(fruits, increase);
}

// Which colours are favoured is drawn anew each time.
std::vector<float> Core_FruitSpawn::createProbabilities(int changeProbability,
                                                        float coefficient) const {
    int count = getColorsCount();
    if (count == 0) {
        return {};
    }
    // At least one colour has to stay without favour, because the rest is divided by count -
    // changeProbability.
    if (changeProbability >= count) {
        logError(fmt::format("Wrong probability count {} / {}, total fruits={}", changeProbability,
                             coefficient, count));
        changeProbability = count - 1;
    }
    // With 5 colours and one of them favoured by 2, the even share is 0.2 and the favoured one
    // 0.4; the remaining 0.6 gives the other four 0.15 each.
    float even = 1.0F / static_cast<float>(count);
    float favoured = coefficient * even;
    float rest = 1 - favoured * static_cast<float>(changeProbability);
    if (rest <= MIN_PROBABILITY) {
        logError(fmt::format("Wrong probability coefficient {} / {}, total fruits={}",
                             changeProbability, coefficient, count));
        favoured = even;
        rest = 1 - even * static_cast<float>(changeProbability);
    }
    std::vector<float> result(static_cast<std::size_t>(count),
                              rest / static_cast<float>(count - changeProbability));
    std::fill_n(result.begin(), changeProbability, favoured);
    // Until now the favoured shares are at the front, which would tie them to the first colours of
    // the list.
    URandom::shuffleArray(result);
    return result;
}

// Above every column whose top cell is part of the board.
void Core_FruitSpawn::initDefaultFruitSpawnPoints() {
    Table& table = *algorithm->table;
    for (int x = 0; x < table.width; ++x) {
        if (table.getCell(x, table.height - 1)->showable) {
            table.getCell(x, table.height)->fruitSpawn = true;
        }
    }
}

int Core_FruitSpawn::getRandomNormalColor() const {
    if (fruit_colors_int.empty()) {
        return FruitColor::Special;
    }
    float value = globalRandom().value();
    // Shares are taken off until the value fits into one. With 0.15, 0.4, 0.15, 0.15, 0.15 a value
    // of 0.5 leaves 0.35 after the first and so picks the second.
    for (std::size_t i = 0; i < probabilities.size(); ++i) {
        if (value <= probabilities[i]) {
            return fruit_colors_int[i];
        }
        value -= probabilities[i];
    }
    // Reached when rounding leaves the sum of the shares a little below the value, or when there
    // are no probabilities.
    return fruit_colors_int.back();
}

Shared<Fruit> Core_FruitSpawn::createStandartColorFruit(int fruit_type, int line_direction) {
    int color = getRandomNormalColor();
    return make<Fruit>(algorithm->NextID(), color, fruit_type, line_direction);
}

Shared<Fruit> Core_FruitSpawn::createFallDownFruit(Cell* cell, Point p) {
    if (!cell->fruitSpawn) {
        return nullptr;
    }
    if (core->solver.isSolverStatisticsMode) {
        return make<Fruit>(algorithm->NextID(), FruitColor::Special, FruitType::None,
                           FruitLineDirection::None);
    }
    // The creator set for this place goes before the general ones. Either may decline with null,
    // so a normal piece is the last resort.
    if (const RandomFruitCreator* creator = algorithm->fallDownCustomFruitSpawns.find(p)) {
        if (Shared<Fruit> piece = (*creator)(p)) {
            return piece;
        }
    }
    Shared<Fruit> piece = createOtherFruit(fallingFruitCreators, p);
    return piece ? piece : createStandartColorFruit(FruitType::Normal, FruitLineDirection::None);
}

Shared<Fruit> Core_FruitSpawn::createOtherFruit(const std::vector<RandomFruitCreator>& list,
                                                Point p) const {
    // The order of the list is the order of precedence: those after the first that returns a piece
    // aren't asked.
    for (const RandomFruitCreator& creator : list) {
        if (Shared<Fruit> piece = creator(p)) {
            return piece;
        }
    }
    return nullptr;
}

int Core_FruitSpawn::getColor(int x, int y) const {
    return Cell::getCellColor(algorithm->table->getCell(x, y));
}

// Adds one colour at most and leaves the probabilities as they are, so callers have to make them
// anew afterwards.
bool Core_FruitSpawn::addFirstMissing(const std::vector<int>& possible_colors) {
    for (int color : possible_colors) {
        if (!contains(fruit_colors_int, color)) {
            fruit_colors_int.push_back(color);
            return true;
        }
    }
    return false;
}

void Core_FruitSpawn::addFruitColor(const std::vector<int>& possible_colors) {
    addFirstMissing(possible_colors);
    initFruitProbabilities();
}

void Core_FruitSpawn::addFruitColorsIfFew(const std::vector<int>& possible_colors) {
    // With enough colours not even the probabilities are touched, as making them again would draw
    // other favourites.
    if (getColorsCount() >= FRUITS_NUMBER_FOR_DETONATION_END) {
        return;
    }
    // Ends as well when possible_colors has nothing new to offer, perhaps with fewer colours than
    // wanted.
    while (getColorsCount() < FRUITS_NUMBER_FOR_DETONATION_END &&
           addFirstMissing(possible_colors)) {
    }
    initFruitProbabilities();
}

void Core_FruitSpawn::placePredefinedFruits() {
    for (const auto& [p, piece] : core->extension_level_info->fruits) {
        Cell* cell = algorithm->table->getCell(p);
        if (Cell::canPlacePredefinedFruit(cell)) {
            piece->setConditionalType();
            cell->fruit = piece;
        }
    }
    // The hooks run once the level's pieces are in place, even if it has none.
    for (const auto& hook : algorithm->hooksPredefinedFruitsAdded) {
        hook();
    }
}

// Only neighbours are read, not the cell itself, so it makes no difference whether p is filled
// yet. For p at x = 4, a row is completed by 3 and 5, by 3 and 2, or by 5 and 6. Near the edge
// this asks for places outside the board, which getColor has to be able to answer.
bool Core_FruitSpawn::completesMatch(Point p, int color) const {
    auto same = [&](int x, int y) { return getColor(p.x + x, p.y + y) == color; };
    auto completesLine = [&](int x, int y) {
        bool before = same(-x, -y);
        bool behind = same(x, y);
        return (before && (behind || same(-2 * x, -2 * y))) || (behind && same(2 * x, 2 * y));
    };
    auto completesSquare = [&](int x, int y) { return same(x, 0) && same(0, y) && same(x, y); };
    return completesLine(1, 0) || completesLine(0, 1) || completesSquare(-1, -1) ||
           completesSquare(-1, 1) || completesSquare(1, -1) || completesSquare(1, 1);
}

// Column by column from the bottom. The pieces that the level places stand on all sides already.
void Core_FruitSpawn::fillTableOnStart() {
    placePredefinedFruits();
    std::vector<int> allowed;
    algorithm->table->forEach([&](Cell* cell, Point p) {
        if (!Cell::canPlaceStartFruit(cell)) {
            return;
        }
        // Colours below 1 take no part in matches, yet completesMatch would find them equal to
        // those of neighbours without a colour.
        auto isForbidden = [&](int color) { return color >= 1 && completesMatch(p, color); };

        allowed.clear();
        std::copy_if(fruit_colors_int.begin(), fruit_colors_int.end(), std::back_inserter(allowed),
                     [&](int color) { return !isForbidden(color); });
        // With few colours in play there may be none. The match goes off in the opening.
        const std::vector<int>& choice = allowed.empty() ? fruit_colors_int : allowed;
        int color = choice.empty() ? FruitColor::Special : URandom::getArrayRandomElement(choice);
        cell->fruit =
            make<Fruit>(algorithm->NextID(), color, FruitType::Normal, FruitLineDirection::None);

        // Asked for once the normal piece is in place. That one stays if no creator has a piece,
        // or if the piece offered would complete a match; no other creator is tried then.
        Shared<Fruit> other = createOtherFruit(startFruitCreators, p);
        if (other && !(Fruit::hasColor(other) && isForbidden(other->color))) {
            cell->fruit = other;
        }
    });
}

std::string Core_FruitSpawn::serializeTable() const {
    JSONArray pieces;
    std::as_const(*algorithm->table).forEach([&](const Cell* cell, Point p) {
        // Empty cells are left out, so each entry carries its position: a piece in column 3 of the
        // bottom row gives the pair 3, 0 and then its text.
        if (cell->fruit) {
            JSONArray entry;
            entry.Add(JSONArray::toArray(std::vector<int>{p.x, p.y}));
            entry.Add(Fruit::serializeText(cell->fruit));
            pieces.Add(entry);
        }
    });
    return pieces.ToString();
}

} // namespace match3
