/*
 * Checks how a level's aims are shown, counted and replaced. Each test builds a game from the
 * shared board and a small JSON level, then drives it either by changing the status directly or by
 * opening and swapping. Results are read from two places that need not change together: the aims
 * in the game status, and the timeline of recorded animations.
 */
#include "../support/board_game.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace match3 {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// The last string is the bottom row, y = 0. Swapping (1 1) with (1 0) brings the red piece down
// between two others, so the bottom row starts with three reds. Several tests rely on that move.
const std::vector<std::string> board = {"g y v o b p", //
                                        "v o b g y p", //
                                        "b g y v o v", //
                                        "y r o b g p", //
                                        "r b r y v o"};

// Closes an empty action, so that only the aims are in its timeline.
std::vector<std::string> endOfAction(BoardGame& game) {
    game.core->algorithm->startAnimation();
    return game.timeline();
}

TEST(CoreAimsTest, AimsLeaveAndEnterOneAfterAnother) {
    BoardGame game(board, {.level = R"({"tasks": {"maxActive": 3, "list": [
        {"task": "AimFruits", "taskTag": "Red", "quantity": 1},
        {"task": "AimFruits", "taskTag": "Blue", "quantity": 1},
        {"task": "AimFruits", "taskTag": "Green", "quantity": 1},
        {"task": "AimFruits", "taskTag": "Pink", "quantity": 1},
        {"task": "AimFruits", "taskTag": "Violet", "quantity": 1}]}})"});
    // Entries read as start+duration. The slots follow each other by 150, so slot 2 starts at 300.
    EXPECT_THAT(endOfAction(game), ElementsAre("0+600 AimShow slot 0", "150+600 AimShow slot 1",
                                               "300+600 AimShow slot 2"));
    GameStatus& status = *game.core->game_status;
    // Each aim wants a single piece, so taking one off finishes it. With false as the last
    // argument the count drops without any signal being sent.
    status.changeTaskQuantity(0, -1, false);
    status.changeTaskQuantity(2, -1, false);
    // The new aims wait until the first hide is over, at 3100. Slot 1 is not finished, so it must
    // not appear here at all.
    EXPECT_THAT(endOfAction(game),
                ElementsAre("0+3100 AimHide slot 0", "150+3100 AimHide slot 2",
                            "3100+600 AimShow slot 0", "3400+600 AimShow slot 2"));
    // Blue, Pink and Violet are left, in the order of the level's list.
    EXPECT_THAT(game.core->aims.getActiveFruitColorsAims(), ElementsAre(6, 7, 3));
}

TEST(CoreAimsTest, WhatIsNotShownYetDoesNotCount) {
    BoardGame game(board, {.level = R"({"tasks": {"maxActive": 1, "list": [
        {"task": "AimFruits", "taskTag": "Blue", "quantity": 9},
        {"task": "AimFruits", "taskTag": "Red", "quantity": 3}]}})"});
    game.open();
    // Matches three reds, exactly what the waiting Red aim asks for. If it counted already, its
    // remaining quantity would drop from 3.
    game.swap({1, 1}, {1, 0});
    EXPECT_EQ(game.core->game_status->tasks->aimParts[1]->remaining, 3);
    EXPECT_THAT(game.timeline(), Not(Contains(HasSubstr("AimCollect"))));
}

// Before the first action no aim is shown, but what goes off there may not come again.
TEST(CoreAimsTest, TheOpeningCounts) {
    // Three reds in the bottom row go off during the opening, before the player moves. The other
    // aims ask for 1000 so that no chain of matches can finish them too, which keeps the next aim
    // predictable.
    std::vector<std::string> matching = board;
    matching.back() = "r r r y v o";
    BoardGame game(matching, {.level = R"({"tasks": {"maxActive": 1, "list": [
        {"task": "AimFruits", "taskTag": "Red", "quantity": 3},
        {"task": "AimFruits", "taskTag": "Blue", "quantity": 1000},
        {"task": "AimFruits", "taskTag": "Red", "quantity": 1000}]}})"});
    game.open();
    const AimList& aims = *game.core->game_status->tasks;
    EXPECT_EQ(aims.aimParts[0]->remaining, 0);
    EXPECT_EQ(aims.getNextAimPart(), aims.aimParts[1]) << "a finished aim is shown";
    EXPECT_THAT(game.timeline(), Not(Contains(HasSubstr("AimCollect")))) << "there is no slot yet";
}

TEST(CoreAimsTest, ABossLevelCollectsOneScore) {
    BoardGame game(board, {.level = R"({"tasks": {"multitask": true, "totalScore": 15, "list": [
        {"task": "AimFruits", "taskTag": "Blue", "scoreMultiplier": 1},
        {"task": "AimFruits", "taskTag": "Red", "scoreMultiplier": 7}]}})"});
    int collected = 0;
    game.core->aims.signalCollectedAllAimsCalculated.AddListener([&] { ++collected; });
    game.open();
    // Three reds at 7 each would make 21, but the score stops at the total of 15. The signal must
    // come once, however many matches follow.
    game.swap({1, 1}, {1, 0});
    EXPECT_EQ(game.core->game_status->tasks->scoreCollected, 15);
    EXPECT_EQ(collected, 1);
    EXPECT_THAT(game.timeline(), Contains(HasSubstr("AimHide slot 0")));
    EXPECT_TRUE(game.core->gameRunner.isWin());
}

} // namespace
} // namespace match3
