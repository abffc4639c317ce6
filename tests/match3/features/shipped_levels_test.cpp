/*
 * Reads the levels 1 to 1000 from their collection files and tests them as data, as boards and as
 * scenes of the tutorials. The levels are loaded once, on the first call of shippedLevels(), and
 * shared by the tests. The first test checks sizes, aims and the log; the second empties each
 * board and lets it refill; the third plays the steps that tutorials() lists. For that, play()
 * notes the IDs of the pieces that a step has to clear, makes the move, and compares them with
 * piecesOn() the board afterwards.
 */
#include "../board/support/record_text.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "match3/board/core/board_check.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/level/collection.h"
#include "match3/features/beton.h"
#include "match3/features/chocolate.h"
#include "match3/features/color_beton.h"
#include "match3/features/find_under.h"
#include "match3/features/find_under_big.h"
#include "match3/features/fruit_creators.h"
#include "match3/features/grate.h"
#include "match3/features/gum.h"
#include "match3/features/honey.h"
#include "match3/features/jelly.h"
#include "match3/features/rock.h"
#include "match3/features/roll_out.h"
#include "match3/features/shell.h"
#include "support/feature_game.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

namespace match3 {
namespace {

// The highest level number and at once the expected count: keys lie between 1 and this, so a map
// of this size has no gap.
constexpr int lastLevel = 1000;

// The static local is filled on the first call, whichever test makes it. The pointers lead to one
// LevelInfo per level, so a change made through one would reach the tests that run later.
const std::map<int, std::shared_ptr<LevelInfo>>& shippedLevels() {
    static const auto levels = [] {
        std::map<int, std::shared_ptr<LevelInfo>> found;
        Resources resources;
        // Files are numbered from 1 on, and the first number without a text ends the loop, so a
        // gap in the numbers would hide the files behind it.
        for (int id = 1;
             OptionalText text = resources.readText(fmt::format("collections/json/col{}", id));
             ++id) {
            // The collection is given the whole range, so the loop below can ask for each number
            // and keep those that it has. A level that two collections hold comes from the later
            // one.
            Collection collection(CollectionShort(id, "", 1, lastLevel));
            collection.fromJSON(JSONObject(*text));
            for (int level = 1; level <= lastLevel; ++level) {
                if (collection.getLevelJSON(level)) {
                    found[level] = collection.getLevel(level);
                }
            }
        }
        return found;
    }();
    return levels;
}

TEST(ShippedLevelsTest, FitTheScreen) {
    // Stands before the first use of the levels, so that messages from loading are caught too when
    // this test is the one that loads them.
    LogCapture log;
    EXPECT_EQ(shippedLevels().size(), lastLevel);
    for (const auto& [id, level] : shippedLevels()) {
        SCOPED_TRACE(id);
        ASSERT_TRUE(level);
        EXPECT_LE(level->table->width, 9);
        EXPECT_LE(level->table->height, 9);
        EXPECT_TRUE(level->version && !level->version->empty()) << "it is never reported";
        EXPECT_TRUE(level->background && level->background->starts_with("res/Levels/"));
        EXPECT_GT(level->moves, 0);
        const AimList& aims = *level->tasks;
        EXPECT_TRUE(aims.maxActive >= 1 && aims.maxActive <= 3);
        EXPECT_TRUE(aims.multitask ? aims.helperTextureId.has_value() : true);
        // In a multitask list each aim needs a multiplier above 0, and the list has the helper
        // texture; otherwise each aim has its own and no positive multiplier.
        for (const auto& aim : aims.aimParts) {
            EXPECT_TRUE(aims.multitask || aim->helperTextureId) << "nobody asks for it";
            EXPECT_EQ(aims.multitask, aim->scoreModeMultiplier > 0);
        }
    }
    for (const LogCapture::Line& line : log.lines()) {
        ADD_FAILURE() << line.text;
    }
}

// Nothing ever clears the cell of a plant, for instance.
bool staysForGood(int layerId) {
    const auto& features = FeatureManager::Instance().features();
    return std::any_of(features.begin(), features.end(), [&](const Feature* feature) {
        // Only a feature made of layers can match. Its layer stays when it can't be detonated and
        // lets no piece lie below it; both are needed.
        const auto* kind = dynamic_cast<const StandartLayers*>(feature);
        return kind && kind->config.layerInfo.layerId == layerId && kind->config.noDetonation &&
               !kind->config.layerInfo.allowFruitBelow;
    });
}

// Below a gap in the board, or below plants, pieces can only come from the side. No cell may stay
// empty for good.
TEST(ShippedLevelsTest, RefillEveryCell) {
    LogCapture quiet; // each game says how many features it has
    for (const auto& [id, level] : shippedLevels()) {
        BoardGame game{TestLevel(level)};
        game.table().forEach([](Cell* cell, Point) {
            cell->fruit = nullptr;
            // Goes through a copy, since erase() changes the map of the cell itself.
            for (const auto& [layerId, layers] : SmallMap(cell->activeLayers)) {
                if (!staysForGood(layerId)) {
                    cell->activeLayers.erase(layerId);
                }
            }
            cell->activeMultiLayers = {};
            // The layers were taken out directly, so the cell has to work out its constraints anew
            // before pieces fall.
            cell->updateCellConstrains();
        });
        game.core->fallDown.fallDown();
        game.table().forEach([&, id = id](const Cell* cell, Point p) {
            EXPECT_TRUE(cell->blockMovement || cell->fruit)
                << "level " << id << ": " << p.ToString();
        });
    }
}

// What a tutorial has the player do. It never looks at the board, so the board must answer exactly
// so, whatever new pieces come in.
struct Outcome {
    // What the text of the piece ends with; the colour before it is free. `at` is where it rests
    // after the fall: level 9 clears {0, 2} to {0, 6} and looks for its "S" in {0, 2}. Empty when
    // nothing is looked for.
    std::string_view special = {}; // made in the cell `at`, as boards are drawn
    Point at = {};
    // Needed as soon as `cells` isn't empty, for play() dereferences it there.
    const StandartLayers* kind = nullptr; // of the layers in these cells
    std::vector<Point> cells = {};
    int layers = 0;
    // The least number; more throws pass as well.
    int thrown = 0; // pieces, by a plant
};

// `cleared` names cells as they are after the swap but before anything falls. `booster` counts
// only where `from` equals `to`.
struct Step {
    Point from;
    Point to; // the same cell: a booster is applied there
    std::vector<Point> cleared;
    Outcome outcome;
    Booster booster = Booster::Bomb;
};

// The steps share one board, each on what the last one left. In level 2 the first makes a "|" in
// {2, 2}, which the second then clears together with {2, 0} and {2, 1}.
struct Tutorial {
    int level;
    std::vector<Step> steps;
};

// Each level may stand here once, because its number becomes the name of the test.
std::vector<Tutorial> tutorials() {
    return {
        {1, {{{3, 6}, {3, 5}, {{1, 5}, {2, 5}, {3, 5}}, {}}}},
        {2,
         {{{2, 3}, {2, 2}, {{0, 2}, {1, 2}, {2, 2}, {3, 2}}, {.special = "|", .at = {2, 2}}},
          {{3, 1}, {2, 1}, {{2, 0}, {2, 1}, {2, 2}}, {}}}},
        {3,
         {{{5, 5},
           {5, 6},
           {{3, 6}, {4, 6}, {5, 6}},
           {.kind = &JellyFeature, .cells = {{3, 6}, {5, 6}}}}}},
        {4,
         {{{3, 3},
           {2, 3},
           {{0, 3}, {1, 3}, {2, 3}, {2, 2}, {2, 4}},
           {.special = "*", .at = {2, 2}}},
          {{3, 1}, {3, 2}, {{2, 2}, {3, 2}, {4, 2}}, {}}}},
        {5,
         {{{4, 4}, {4, 3}, {{3, 2}, {3, 3}, {4, 2}, {4, 3}}, {.special = "x", .at = {4, 2}}},
          {{5, 1}, {4, 1}, {{4, 0}, {4, 1}, {4, 2}}, {}}}},
        {6,
         {{{3, 6},
           {3, 5},
           {{1, 5}, {2, 5}, {3, 5}},
           {.kind = &RollOutFeature, .cells = {{1, 5}, {2, 5}, {3, 5}}, .layers = 1}}}},
        {7,
         {{{2, 4},
           {2, 3},
           {{0, 3}, {1, 3}, {2, 3}, {3, 3}, {4, 3}},
           {.special = "S", .at = {2, 3}}},
          {{2, 2}, {2, 3}, {{2, 2}, {2, 3}}, {}}}},
        {8, {{{0, 3}, {1, 3}, {{1, 3}}, {.kind = &GrateFeature, .cells = {{1, 4}, {1, 5}}}}}},
        {9,
         {{{0, 4}, {0, 4}, {}, {.kind = &GrateFeature, .cells = {{0, 4}}}, Booster::Bomb},
          {{1, 4},
           {0, 4},
           {{0, 2}, {0, 3}, {0, 4}, {0, 5}, {0, 6}},
           {.special = "S", .at = {0, 2}}}}},
        {11,
         {{{2, 3},
           {2, 2},
           {{0, 2}, {1, 2}, {2, 2}},
           {.kind = &ShellFeature, .cells = {{2, 1}, {3, 2}}}}}},
        {13, {{{1, 4}, {1, 4}, {{1, 4}, {0, 4}, {1, 7}}, {}, Booster::Stripes}}},
        {14,
         {{{3, 5}, {2, 5}, {{2, 3}, {2, 4}, {2, 5}}, {.kind = &BetonFeature, .cells = {{2, 2}}}}}},
        {19,
         {{{0, 2},
           {1, 2},
           {{1, 1}, {1, 2}, {1, 3}, {1, 4}}, // the first is what was hidden
           {.kind = &FindUnderLayerFeature, .cells = {{1, 1}}}}}},
        {24,
         {{{1, 3},
           {1, 4},
           {{0, 4}, {1, 4}, {2, 4}},
           {.kind = &HoneyFeature, .cells = {{0, 4}, {1, 4}, {2, 4}}, .layers = 1}},
          {{1, 5},
           {1, 4},
           {{0, 4}, {1, 4}, {2, 4}},
           {.kind = &HoneyFeature, .cells = {{0, 4}, {1, 4}, {2, 4}}}}}},
        {31, {{{4, 2}, {4, 1}, {{4, 1}, {5, 1}, {6, 1}}, {.thrown = 4}}}},
        {36, {{{1, 5}, {0, 5}, {{0, 3}, {0, 4}, {0, 5}, {1, 4}}, {}}}}, // the last is the screw
        {41, {{{1, 6}, {2, 6}, {{2, 5}, {2, 6}, {2, 7}, {3, 5}}, {}}}}, // the acorn
        {83, {{{2, 6}, {2, 7}, {{2, 7}, {3, 7}, {4, 7}}, {}}}},
        {94,
         {{{4, 6},
           {3, 6},
           {{3, 6}, {3, 7}, {3, 8}},
           {.kind = &GumFeature, .cells = {{2, 6}, {2, 7}, {2, 8}}}}}},
        {125, {{{3, 3}, {2, 3}, {{2, 1}, {2, 2}, {2, 3}, {1, 2}}, {}}}}, // the horseshoe
        {140, {{{4, 2}, {4, 3}, {{2, 3}, {3, 3}, {4, 3}}, {}}}},
        {155, {{{2, 4}, {2, 3}, {{0, 3}, {1, 3}, {2, 3}}, {}}}},
        {180, {{{3, 3}, {3, 4}, {{1, 4}, {2, 4}, {3, 4}}, {}}}},
        {245,
         {{{6, 7}, {5, 7}, {{5, 5}, {5, 6}, {5, 7}}, {.kind = &RockFeature, .cells = {{4, 5}}}}}},
        {281, {{{3, 1}, {3, 2}, {{2, 2}, {3, 2}, {4, 2}}, {}}}},
        {311,
         {{{3, 4},
           {3, 3},
           {{3, 1}, {3, 2}, {3, 3}},
           {.kind = &BlueBetonFeature, .cells = {{2, 2}}}}}},
        {371,
         {{{2, 7},
           {2, 6},
           {{0, 6}, {1, 6}, {2, 6}},
           {.kind = &ChocolateFeature, .cells = {{3, 6}}}}}},
        {451,
         {{{1, 3},
           {0, 3},
           {{0, 1}, {0, 2}, {0, 3}},
           {.kind = &RollOutFeature, .cells = {{1, 2}}, .layers = 1}}}},
        {861, {{{4, 5}, {4, 6}, {{4, 6}, {4, 7}, {4, 8}}, {}}}},
        {911,
         {{{8, 8},
           {7, 8},
           {{5, 8}, {6, 8}, {7, 8}},
           {.kind = &FindUnderBigCoverLayerFeature, .cells = {{6, 8}, {7, 8}}}}}},
    };
}

// IDs tell an old piece from a new one that looks the same and has come into its place.
std::set<int> piecesOn(const Table& table) {
    std::set<int> ids;
    table.forEach([&](const Cell* cell, Point) {
        if (cell->fruit) {
            ids.insert(cell->fruit->ID);
        }
    });
    return ids;
}

void play(BoardGame& game, const Step& step) {
    const Table& table = game.table();
    std::vector<int> pieces;
    for (Point p : step.cleared) {
        // Looks the piece up where it lies before the swap. Level 1 swaps {3, 6} with {3, 5} and
        // clears {3, 5}, so that piece is still in {3, 6}; {1, 5} and {2, 5} are read as they
        // stand. For a booster nothing changes.
        Point before = p == step.to ? step.from : p == step.from ? step.to : p;
        pieces.push_back(table.getCell(before)->fruit->ID);
    }
    if (step.from == step.to) {
        game.applyBooster(step.booster, step.from);
    } else {
        game.swap(step.from, step.to);
    }

    std::set<int> left = piecesOn(table);
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        EXPECT_FALSE(left.contains(pieces[i])) << step.cleared[i].ToString() << " isn't cleared";
    }
    const Outcome& outcome = step.outcome;
    if (!outcome.special.empty()) {
        const Fruit* piece = table.getCell(outcome.at)->fruit;
        EXPECT_TRUE(piece && pieceText(*piece).ends_with(outcome.special)) << outcome.special;
    }
    for (Point p : outcome.cells) {
        int layers = table.getCell(p)->getLayer(outcome.kind->config.layerInfo.layerId);
        EXPECT_EQ(layers, outcome.layers) << p.ToString();
    }
    auto isThrow = [](const Shared<StateChange>& record) {
        return record->argumentAs<FruitCreator_Task>() != nullptr;
    };
    const StateChanges& records = game.view.records;
    EXPECT_GE(std::count_if(records.begin(), records.end(), isThrow), outcome.thrown);
}

class TutorialTest : public testing::TestWithParam<Tutorial> {};

TEST_P(TutorialTest, FindsTheBoardThatItExpects) {
    LogCapture quiet; // each game says how many features it has
    // Tries the same steps with up to a hundred different refills. The first failure ends the loop
    // after its seed, which the trace then names.
    for (int seed = 1; seed <= 100 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        // Must come before the game is made, so that the seed settles also what its construction
        // draws.
        seedGlobalRandom(static_cast<std::uint64_t>(seed));
        BoardGame game{TestLevel(shippedLevels().at(GetParam().level))};
        // Taken before open(), so that a board that changes by itself when it opens is found out.
        std::set<int> pieces = piecesOn(game.table());
        game.open();
        EXPECT_EQ(piecesOn(game.table()), pieces) << "it doesn't wait for the player";
        for (const Step& step : GetParam().steps) {
            play(game, step);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Levels, TutorialTest, testing::ValuesIn(tutorials()),
                         [](const auto& tutorial) {
                             return fmt::format("Level{}", tutorial.param.level);
                         });

} // namespace
} // namespace match3
