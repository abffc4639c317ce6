#include "match3/features/mystery_cell.h"

#include "match3/features/beton.h"
#include "match3/features/chocolate.h"
#include "match3/features/grate.h"
#include "match3/features/gum.h"
#include "match3/features/replacement.h"
#include "support/feature_game.h"
#include "support/fixed_chance.h"

#include <gtest/gtest.h>

namespace match3 {
namespace {

const std::vector<std::string> board{"? ? ?", "? ? ?"};

// What a mystery cell becomes when this replacement is drawn.
std::string opened(int pick) {
    // Nothing but the placed piece says that the level has the kind.
    FeatureGame game(board, R"({"predefinedFruits": [[[1, 0], ["Special", "MysteryCell"]]]})");
    FixedChance chance(pick);
    game.hit({1, 0});

    std::string result = game.picture().back().substr(2);
    result.resize(result.find(' '));
    for (const StandartLayers* kind :
         {&ChocolateFeature, &BetonFeature, &GumFeature, &GrateFeature}) {
        if (int layers = game.layersAt({1, 0}, *kind)) {
            result += " " + kind->getId() + " " + std::to_string(layers);
        }
    }
    return result;
}

TEST(MysteryCellTest, TurnsIntoAnObstacleOrASpecialPiece) {
    const char* const results[] = {
        "_ Chocolate 1", "_ Beton 2", "? Gum 1", "? Grate 1", "g|", "S", "g*", "#"};
    for (int i = 0; i < 8; ++i) {
        EXPECT_EQ(opened(i), results[i]);
    }
}

TEST(ReplacementsTest, AreThoseThatTheGameHas) {
    const Replacements replacements{
        {{Replacement::Gum}, {Replacement::Spiral}, {Replacement::Beton}}};
    FeatureGame game(board, R"({"beton": [[[0, 0], 1]]})");
    FixedChance first(0);
    Point p(2, 0);
    auto info = FigureDetonation::createFromPoint(p);
    Hit at{0, info, p, game.table().getCell(p)};
    Replacements::applyReplacementPoint(*game.core->algorithm, Replacement::Gum, 2, at);
    EXPECT_TRUE(at.cell->fruit);
    replacements.applyReplacement(*game.core->algorithm, at);
    EXPECT_EQ(game.layersAt(p, BetonFeature), 1);
    Replacements::applyReplacementPoint(*game.core->algorithm, Replacement::Beton, 2, at);
    EXPECT_EQ(game.layersAt(p, BetonFeature), 3);
}

} // namespace
} // namespace match3
