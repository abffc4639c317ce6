// Somebody plays the game from its first start, with nothing but presses. After each level the game ends,
// every other time without warning.
#include "backend/played_game.h"
#include "support/long_run.h"

namespace backend {
namespace {

class PlayTest : public PlayedGame {
public:
    void playLevels(std::size_t levels, std::size_t tasks) {
        for (std::size_t level = 1; level <= levels; ++level) {
            if (!playUntil([&] { return record().level.size() >= level; })) {
                return;
            }
            if (level % 2 == 0) {
                endAndGoOn();
            } else {
                playOn(chance.below(40));
                killAndGoOn();
            }
        }
        EXPECT_TRUE(playUntil([&] { return record().completedTasks.size() >= tasks; }))
            << "the stars were not spent on the farm";
    }
};

TEST_F(PlayTest, ANewPlayerWinsLevelsAndRestoresTheFarm) {
    playSeeds(
        [&](std::uint64_t seed) {
            beginAnew(seed);
            playLevels(32, 20);
        },
        std::chrono::minutes(2));
}

} // namespace
} // namespace backend
