#include "support/board_game.h"
#include "support/recorded.h"

#include "engine/values/enum_names.h"
#include "engine/values/random.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>
#include <sstream>
#include <stdexcept>

// Every file in games/ is a test: it says what the player does, and below each action, indented,
// the board and the timeline that come of it. A game that once failed needs no more than its level,
// its seed and its actions; whatever is indented below an action is compared.
//
//     # A comment.
//     seed 7
//     level {"moves": 5}          more keys of the level's JSON, or, without rows, all of them
//     board                       starts a new game
//         r g r                   as in support/board_game.h
//         b r y
//     open
//     swap 1,1 1,0
//     booster Bomb 2,1
//
// When a change of play is meant, run the tests with REWRITE=1 and read what has changed.

namespace match3 {
namespace {

const std::filesystem::path folder = "tests/match3/board/games";

struct Block {
    std::string head;
    std::vector<std::string> body;
};

std::vector<Block> blocksOf(std::istream& file) {
    std::vector<Block> blocks;
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with("    ") && !blocks.empty()) {
            blocks.back().body.push_back(line.substr(4));
        } else {
            blocks.push_back({line, {}});
        }
    }
    return blocks;
}

Point readPoint(std::istream& words) {
    Point p;
    char comma = 0;
    if (!(words >> p.x >> comma >> p.y)) {
        throw std::invalid_argument("a place is missing");
    }
    return p;
}

class Player {
public:
    // Plays one block and puts what came of it in the place of what was expected.
    void play(Block& block) {
        std::istringstream words(block.head);
        std::string what;
        words >> what;
        if (what.empty() || what.starts_with("#")) {
            return;
        }
        if (what == "seed") {
            std::uint64_t seed = 0;
            words >> seed;
            seedGlobalRandom(seed);
        } else if (what == "level") {
            std::getline(words, options_.level);
        } else if (what == "board") {
            game_ = std::make_unique<BoardGame>(block.body, options_);
            options_ = {};
        } else {
            act(what, words);
            if (!block.body.empty()) {
                block.body = game_->picture();
                for (std::string& record : game_->timeline()) {
                    block.body.push_back(std::move(record));
                }
            }
        }
    }

private:
    void act(const std::string& what, std::istream& words) {
        if (what == "open") {
            game_->open();
        } else if (what == "swap") {
            Point from = readPoint(words);
            game_->swap(from, readPoint(words));
        } else if (what == "booster") {
            std::string name;
            words >> name;
            game_->applyBooster(enumValue<Booster>(name).value(), readPoint(words));
        } else {
            throw std::invalid_argument("nobody can " + what);
        }
    }

    BoardGame::Options options_;
    std::unique_ptr<BoardGame> game_;
};

std::string textOf(const std::vector<Block>& blocks) {
    std::string text;
    for (const Block& block : blocks) {
        text += block.head + "\n";
        for (const std::string& line : block.body) {
            text += "    " + line + "\n";
        }
    }
    return text;
}

std::vector<std::string> recordedGames() {
    std::vector<std::string> names;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(folder, missing)) {
        names.push_back(file.path().stem());
    }
    std::sort(names.begin(), names.end());
    return names;
}

class RecordedGameTest : public testing::TestWithParam<std::string> {};

TEST_P(RecordedGameTest, PlaysAsBefore) {
    std::filesystem::path path = folder / (GetParam() + ".txt");
    std::ifstream file(path);
    std::vector<Block> blocks = blocksOf(file);
    Player player;
    for (Block& block : blocks) {
        SCOPED_TRACE(block.head);
        player.play(block);
    }
    expectRecorded(path, textOf(blocks));
}

INSTANTIATE_TEST_SUITE_P(Games, RecordedGameTest, testing::ValuesIn(recordedGames()),
                         [](const auto& game) { return game.param; });

} // namespace
} // namespace match3
