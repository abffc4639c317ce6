/*
 * Measures in game time how long the board keeps a player waiting, and watches the colour of the
 * ground on the way. Each case seeds the global random numbers, opens a level with two special
 * pieces at (3 4) and (4 4), sets them off, and removes the board before the next one.
 */
#include "engine/values/random.h"
#include "level_on_screen.h"

#include <fmt/format.h>

namespace game {
namespace {

// The best moves must not be the longest wait.
class PaceTest : public LevelOnScreen {
public:
    static constexpr double longest = 8; // seconds

    // 8 by 8, five colours, and two special pieces side by side.
    void open(std::string_view first, std::string_view second) {
        constexpr std::string_view row = "[1,1,1,1,1,1,1,1]";
        // The level is a format string, so its own braces are doubled. The three single pairs take
        // the rows of the table, then the piece at (3 4), then the piece at (4 4).
        LevelOnScreen::open(fmt::format(
            R"({{"size": [8, 8], "score": [10, 20, 30], "moves": 26, "table": [{}],
                 "fruits": ["Green", "Yellow", "Violet", "Orange", "Red"],
                 "predefinedFruits": [[[3, 4], {}], [[4, 4], {}]],
                 "tasks": {{"maxActive": 1, "list":
                     [{{"task": "AimFruits", "taskTag": "Red", "quantity": 9999}}]}}}})",
            fmt::join(std::vector(8, row), ","), first, second));
    }
    // Game time moves only with the frames that are stepped, so a slow machine measures the same
    // seconds as a fast one.
    template <class Act> double secondsOf(Act act) {
        double start = clock.gameTime();
        act();
        return clock.gameTime() - start;
    }
    // `root` lives as long as the test, so without this the boards of earlier rounds would stay on
    // the screen. The extra frame lets no time pass.
    void close() {
        view->object().destroy();
        step(0);
    }
};

TEST_F(PaceTest, NoPairOfSpecialPiecesKeepsThePlayerWaiting) {
    constexpr std::string_view specials[] = {R"(["Special", "Super"])", R"(["Red", "Bomb"])",
                                             R"(["Green", "Line", "Horizontal"])",
                                             R"(["Violet", "Line", "Vertical"])"};
    for (std::uint64_t seed = 1; seed <= 3; ++seed) {
        for (std::string_view first : specials) {
            for (std::string_view second : specials) {
                // Has to come before `open`, because the pieces that fill the board are drawn at
                // random.
                seedGlobalRandom(seed);
                open(first, second);
                EXPECT_LE(secondsOf([&] {
                              swap({3, 4}, {4, 4});
                          }),
                          longest)
                    << first << second << seed;
                close();
            }
        }
    }
}

TEST_F(PaceTest, TheGroundNeitherFlickersNorStaysDark) {
    for (std::uint64_t seed = 1; seed <= 9; ++seed) {
        seedGlobalRandom(seed);
        open(R"(["Special", "Super"])", R"(["Red", "Bomb"])");
        // Not `swap`, which would play to the end and leave no frames to look at.
        game->swipe.swipe({3, 4}, {4, 4});
        // With -1 the first darkening always passes the check below, as game time is then at least
        // one second ahead.
        double lightSince = -1; // never yet
        bool wasDark = false;
        while (view->animation_running) {
            step();
            bool isDark = view->tableRenderer->cellColour().r < 0.8f;
            if (isDark && !wasDark) {
                // Once light again, the ground has to stay so for more than 0.3 seconds before it
                // darkens anew.
                EXPECT_GT(clock.gameTime() - lightSince, 0.3) << seed;
            } else if (wasDark && !isDark) {
                lightSince = clock.gameTime();
            }
            wasDark = isDark;
        }
        EXPECT_TRUE(wasDark || lightSince > 0) << "it was never dark";
        // Leaves time for the ground to fade back; after that its red has to be exactly 1.
        play(0.65f);
        EXPECT_EQ(view->tableRenderer->cellColour().r, 1) << "it stays dark after the move";
        close();
    }
}

TEST_F(PaceTest, NorDoesTheBonusWhichCanBeHurriedBesides) {
    for (std::uint64_t seed = 1; seed <= 3; ++seed) {
        auto bonus = [&](bool isHurried) {
            // The same seed gives both runs the same board, so they differ only by the call to
            // `hurry`.
            seedGlobalRandom(seed);
            open(R"(["Red", "Bomb"])", R"(["Green", "Line", "Vertical"])");
            double seconds = secondsOf([&] {
                game->gameRunner.addBonusScore();
                if (isHurried) {
                    view->hurry();
                }
                playToEnd();
            });
            close();
            return seconds;
        };
        double unhurried = bonus(false);
        EXPECT_LE(unhurried, longest) << seed;
        // If the unhurried bonus took 7 seconds, the hurried one would have to stay below 5.
        EXPECT_LT(bonus(true), unhurried - 2) << seed;
    }
}

} // namespace
} // namespace game
