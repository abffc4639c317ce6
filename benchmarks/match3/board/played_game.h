#pragma once

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"

#include <cstddef>
#include <memory>
#include <stdexcept>

namespace match3 {

extern std::size_t allocations; // from the heap, so far

// Keeps the records of an action until the next, as a view does that still plays them.
class PlayingView : public AnimationInterface {
public:
    void addStateChange(const Shared<StateChange>& record) override {
        if (complete_) {
            records_.clear();
            complete_ = false;
        }
        records_.push_back(record);
    }
    void startAnimation() override { complete_ = true; }

private:
    StateChanges records_;
    bool complete_ = false;
};

class PlayedLevel : public ILevelInfoExtra {
public:
    explicit PlayedLevel(const JSONObject& json) : level_(std::make_shared<LevelInfo>(1, json, 1)) {
        if (!level_->problem().empty()) {
            throw std::runtime_error(level_->problem());
        }
    }
    std::shared_ptr<LevelInfo> levelInfo() const override { return level_; }

private:
    std::shared_ptr<LevelInfo> level_;
};

class PlayedGame {
public:
    PlayedGame(const JSONObject& level, std::uint64_t seed) : chance_(seed) {
        Match3Config::init();
        seedGlobalRandom(seed);
        core = ShuffleMatch3Core::createGame(PlayedLevel(level));
        core->gameRunner.setAnimation(&view_);
        core->startGame();
        core->gameRunner.startGame();
    }

    bool hasMoves() const { return !core->findMoves.moves.empty(); }
    void makePossibleMove() {
        const GameMoves& moves = core->findMoves.moves;
        const GameMove& move =
            moves[static_cast<std::size_t>(chance_.below(static_cast<int>(moves.size())))];
        core->swipe.swipe(move.swipe, move.to);
    }
    void simulateMove() {
        const GameMoves& moves = core->findMoves.moves;
        core->solver.getMoveStatistics(
            moves[static_cast<std::size_t>(chance_.below(static_cast<int>(moves.size())))]);
    }
    void swapNeighbours() {
        int along = chance_.below(8);
        int across = chance_.below(9);
        bool inRow = chance_.below(2) == 0;
        Point from = inRow ? Point(along, across) : Point(across, along);
        core->swipe.swipe(from, from + (inRow ? Point(1, 0) : Point(0, 1)));
    }

    std::shared_ptr<ShuffleMatch3Core> core;

private:
    PlayingView view_;
    SeededRandom chance_;
};

} // namespace match3
