#include "match3/board/level/collection.h"

#include "engine/values/log.h"
#include "match3/board/level/core_level_info.h"
#include "match3/board/pieces/standart_ids.h"

#include <gmock/gmock.h>

#include <ostream>
#include <string>

namespace match3 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A small level, with some keys changed or, by null, removed.
JSONObject levelWith(std::string_view changes) {
    JSONObject level(R"({
        "size": [3, 2], "table": [[1, 1, 1], [0, 1, 1]], "score": [1, 2, 3], "moves": 7,
        "fruits": ["Red", "Blue"],
        "tasks": {"maxActive": 1, "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 5}]}
    })");
    JSONObject changed(changes);
    for (const std::string& key : changed.Keys()) {
        level.root()->set(key, changed.root()->at(key));
    }
    return level;
}

class CollectionTest : public testing::Test {
protected:
    std::shared_ptr<LevelInfo> read(std::string_view changes) {
        Collection collection(CollectionShort(4, "", 1, 20));
        collection.setLevelJSON(1, levelWith(changes));
        return collection.getLevel(1);
    }
    static ShuffleMatch3Core_LevelInfo& coreInfo(LevelInfo& level) {
        return *level.getExtensionInfo<ShuffleMatch3Core_LevelInfo>(
            ShuffleMatch3Core_LevelInfo::ID);
    }

    LogCapture log;
};

TEST_F(CollectionTest, ReadsItsOwnLevelsAndCachesThem) {
    JSONObject levels;
    for (const char* id : {"20", "21", "41"}) {
        levels.set(id, levelWith("{}").ToString());
    }
    JSONObject file;
    file.set("levels", levels);
    Collection collection(CollectionShort(2, "", 21, 40));
    collection.fromJSON(file);

    auto level = collection.getLevel(21);
    ASSERT_TRUE(level);
    EXPECT_EQ(collection.getLevel(21), level);
    EXPECT_EQ(level->moves, 7);
    EXPECT_FALSE(collection.getLevel(20));
    EXPECT_FALSE(collection.getLevel(41));
    EXPECT_FALSE(collection.getLevel(41));
    EXPECT_EQ(log.count("Missing level=41"), 1);
}

TEST_F(CollectionTest, TheTopRowComesFirst) {
    auto level = read("{}");
    EXPECT_FALSE(level->table->getCell(0, 0)->showable);
    EXPECT_TRUE(level->table->getCell(0, 1)->showable);
    EXPECT_TRUE(level->table->getCell(0, 0)->blockMovement);
}

TEST_F(CollectionTest, SpawnCellsLieAboveTheirEntries) {
    auto level = read(R"({"spawn": [[[1, 0]], [[2, 1]], [[9, 9]], "odd"]})");
    EXPECT_TRUE(level->table->getCell(1, 1)->fruitSpawn);
    EXPECT_TRUE(level->table->getCell(2, 2)->fruitSpawn);
}

struct UnplayableLevel {
    std::string changes;
    std::string reason;
    friend void PrintTo(const UnplayableLevel& level, std::ostream* out) { *out << level.changes; }
};

class RefusedLevelTest : public CollectionTest,
                         public testing::WithParamInterface<UnplayableLevel> {};

TEST_P(RefusedLevelTest, IsLikeAMissingOneAndTheLogSaysWhy) {
    EXPECT_FALSE(read(GetParam().changes));
    EXPECT_TRUE(log.has(GetParam().reason)) << GetParam().reason;
}

INSTANTIATE_TEST_SUITE_P(
    Levels, RefusedLevelTest,
    testing::Values(UnplayableLevel{R"({"size": null})", "size"},
                    UnplayableLevel{R"({"size": [3]})", "size"},
                    UnplayableLevel{R"({"size": [33, 2]})", "size"},
                    UnplayableLevel{R"({"size": [-1, 2]})", "size"},
                    UnplayableLevel{R"({"table": null})", "row"},
                    UnplayableLevel{R"({"table": [[1, 1, 1]]})", "row"},
                    UnplayableLevel{R"({"table": [[1, 1, 1], [1, 1]]})", "row"},
                    UnplayableLevel{R"({"tasks": null})", "no tasks"},
                    UnplayableLevel{
                        R"({"tasks": {"maxActive": 1, "list": [{"task": "Dig", "quantity": 1}]}})",
                        "No task info=Dig"}));

TEST_F(CollectionTest, ATextThatIsNoLevelCostsOnlyItself) {
    JSONObject levels;
    levels.set("1", "not a level");
    levels.set("2", levelWith("{}").ToString());
    JSONObject file;
    file.set("levels", levels);
    Collection collection(CollectionShort(2, "", 1, 2));
    collection.fromJSON(file);
    EXPECT_FALSE(collection.getLevel(1));
    EXPECT_TRUE(collection.getLevel(2));
}

TEST_F(CollectionTest, WhatIsMissingButNotNeededIsMended) {
    auto level = read(R"({"fruits": null, "score": null,
        "tasks": {"maxActive": 0, "list": [{"task": "AimFruits", "quantity": 1}]}})");
    ASSERT_TRUE(level);
    EXPECT_THAT(coreInfo(*level).fruitColors, ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_EQ(level->tasks->maxActive, 1);
    EXPECT_EQ(log.lines().size(), 3);
}

TEST_F(CollectionTest, ImpossibleNumbersBecomePossibleOnes) {
    auto level = read(R"({"moves": -3, "tasks": {"maxActive": 2000000000, "list": []}})");
    ASSERT_TRUE(level);
    EXPECT_EQ(level->moves, 0);
    EXPECT_EQ(level->tasks->maxActive, AimList::MaxSlots);
}

TEST_F(CollectionTest, AnUnknownColourMatchesNothing) {
    auto level = read(R"({"fruits": ["Blue", "Gold"]})");
    EXPECT_THAT(coreInfo(*level).fruitColors,
                ElementsAre(StandartFruitColor::Blue, FruitColor::Special));
}

TEST_F(CollectionTest, PlacesThePiecesThatTheLevelNames) {
    LogCapture log;
    auto level = read(R"({"predefinedFruits": [
        [[1, 0], ["Green"]], [[2, 0], ["Red", "Line", "Horizontal"]], [[1, 0], ["Blue", "Odd"]],
        [[0, 0], ["Red"]], [[7, 7], ["Red"]], [[1, 1]], 3]})");
    auto& pieces = coreInfo(*level).fruits;
    ASSERT_EQ(pieces.size(), 2);
    const Fruit& later = *pieces.at({1, 0});
    EXPECT_EQ(later.color, StandartFruitColor::Blue);
    EXPECT_EQ(later.type, StandartFruitType::Normal);
    EXPECT_EQ(log.count("is called Odd"), 1);
    const Fruit& line = *pieces.at({2, 0});
    EXPECT_EQ(line.type, StandartFruitType::Line);
    EXPECT_EQ(line.lineDirection, StandartFruitLineDirection::Horizontal);
    EXPECT_NE(line.ID, later.ID);
}

TEST_F(CollectionTest, ACloneStartsFromAnUntouchedBoardWithTheSameMoves) {
    auto level = read("{}");
    level->moves = 12;
    level->table->getCell(1, 1)->fruit = make<Fruit>(1, 1, 1, 0);
    auto copy = level->clone();
    EXPECT_EQ(copy->moves, 12);
    EXPECT_FALSE(copy->table->getCell(1, 1)->fruit);
}

} // namespace
} // namespace match3
