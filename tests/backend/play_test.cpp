// Somebody plays the game from its first start, with nothing but presses.
#include "backend/started_game.h"
#include "game/devtools/player/pressing_player.h"

#include <fmt/ranges.h>
#include <gtest/gtest.h>

namespace backend {
namespace {

class PlayTest : public StartedGame {};

TEST_F(PlayTest, ANewPlayerWinsLevelsAndRestoresTheFarm) {
    web->isGood = true;
    startGame();
    auto& player = Object::create("player").add<PressingPlayer>();
    player.object().keepThroughScenes();
    const Player* record = &Api::Instance().currentPlayer();
    auto progress = [&] {
        record = &Api::Instance().currentPlayer();
        return record->level.size() + record->completedTasks.size();
    };
    constexpr double patience = 600; // seconds of game time for a level or a task
    std::size_t reached = progress();
    for (double since = clock.realTime();
         (record->level.size() < 32 || record->completedTasks.size() < 20) &&
         clock.realTime() < since + patience;) {
        pass(1);
        if (progress() > reached) {
            reached = progress();
            since = clock.realTime();
        }
    }
    EXPECT_GE(record->level.size(), 32U) << fmt::format("{}", fmt::join(player.diary(), "\n"));
    EXPECT_GE(record->completedTasks.size(), 20U) << "the stars were not spent on the farm";
}

} // namespace
} // namespace backend
