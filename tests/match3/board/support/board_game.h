#pragma once

#include "match3/board/core/shuffle_match3_core.h"
#include "recording_view.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace match3 {

// A game on a board drawn as text, the top row first, cells parted by spaces:
//   .  no cell              ?  any colour that makes no match        _  empty
//   g y v o r b p  normal pieces
//   r| r- r* rx    a line along the column or the row, a bomb, an x-four
//   S              a super piece
//   Spiral         a feature's piece, by the name of its type
//
// The board is filled but nothing has happened yet; call open() for the opening, as a player sees
// it. A board without a possible move is shuffled at the end of an action: leave it one.
class BoardGame {
public:
    struct Options {
        std::string level = "{}"; // more keys of the level's JSON, over the usual ones
        std::vector<Booster> startingBoosters;
        LevelAssistanceType assistance = LevelAssistanceType::None;
    };

    explicit BoardGame(const std::vector<std::string>& rows);
    BoardGame(const std::vector<std::string>& rows, const Options& options);
    explicit BoardGame(const ILevelInfoExtra& level);

    std::shared_ptr<ShuffleMatch3Core> core;
    RecordingView view;

    void open();
    // What the player does, played to its end. The records are in `view`.
    void swap(Point from, Point to);
    void applyBooster(Booster booster, Point p);

    Table& table() const { return *core->algorithm->table; }
    // The board in the notation above. Pieces that have entered since the start are drawn as `?`.
    std::vector<std::string> picture() const;

    // The planned records as recordText writes them, in planning order without the end marker.
    std::vector<std::string> timeline() const;

private:
    BoardGame(const ILevelInfoExtra& level, const std::vector<Booster>& startingBoosters);

    int firstNewId_ = 0;
};

// A game's level as a descriptor.
class TestLevel : public ILevelInfoExtra {
public:
    explicit TestLevel(const JSONObject& json,
                       LevelAssistanceType assistance = LevelAssistanceType::None);
    explicit TestLevel(std::shared_ptr<LevelInfo> level) : level_(std::move(level)) {}

    std::shared_ptr<LevelInfo> levelInfo() const override { return level_; }
    LevelAssistanceType assistanceType() const override { return assistance_; }

private:
    std::shared_ptr<LevelInfo> level_;
    LevelAssistanceType assistance_ = LevelAssistanceType::None;
};

} // namespace match3
