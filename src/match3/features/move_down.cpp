/*
 * Brings animals into the board, counts them and says when one is collected. At the start of a
 * move the hook decides whether animals may come at all; the falling-fruit creator then asks
 * column by column, and each animal made raises both counters. Collecting lowers the count on the
 * table but not the one for the level, so a collected animal makes room on the table without
 * giving the level another.
 */
#include "match3/features/move_down.h"

#include "match3/board/core/shuffle_match3_core.h"

#include <algorithm>

namespace match3 {

namespace {

constexpr int DelayBeforeCollect = 150;

struct MoveDownInPlay {
    int fruit_on_table = 0;
    int fruit_on_level = 0;   // since the start
    bool can_add_now = false; // decided once for a whole move
    List<int> added_on_x;     // columns that have had their chance in this move
};

class MoveDown_AlgorithmExtension : public CollectedFruits_AlgorithmExtension {
public:
    MoveDown_AlgorithmExtension(const CollectedFruitsFeature::Config& config,
                                const MoveDownInfo& kind)
        : CollectedFruits_AlgorithmExtension(config, DelayBeforeCollect), kind(kind) {}

    void init() override {
        CollectedFruits_AlgorithmExtension::init();
        core->fruitSpawn.addFallingFruitCreator([this](Point p) { return createInColumn(p.x); });
    }
    std::vector<TimedCallback> hooksBeforeAnimationStart() override {
        return {[this](int) {
            play.added_on_x.clear();
            // Animals collected later in the move don't change this: if the table was full at this
            // moment, no new one comes before the next move.
            play.can_add_now = shouldAddFruits();
            if (core->solver.isSolverStatisticsMode) {
                addSolverStats();
            }
        }};
    }

private:
    bool canStartIn(const Cell& cell, Point p) const override {
        // Row 0 is the bottom, so height - 1 is the top row.
        if (p.y != algorithm->table->height - 1 || !cell.showable) {
            return false;
        }
        return cell.fruit ? Cell::hasFruit(&cell) && cell.fruit->type == FruitType::Normal
                          : !cell.blockMovement;
    }
    void onBoardFilled() override {
        algorithm->table->forEach(
            [this](const Cell* cell, Point) { play.fruit_on_table += isOwn(*cell); });
        // Animals that are there from the start use up the level's limit too.
        play.fruit_on_level = play.fruit_on_table;
    }

    // What the player's swap brings down is collected when everything else has settled.
    bool canCollect(const Cell& cell) const override {
        return core->detonation.currentIteration > 1 &&
               cell.getLayer(MoveDownLayerFeature.config.layerInfo.layerId) > 0;
    }
    void onCollected() override { --play.fruit_on_table; }

    bool shouldAddFruits() const {
        // A max_on_level of 0 means no limit for the level, whereas a max_on_table of 0 lets none
        // in.
        bool isLevelFull = info.max_on_level != 0 && play.fruit_on_level >= info.max_on_level;
        return !isLevelFull && play.fruit_on_table < info.max_on_table;
    }

    Shared<Fruit> createInColumn(int x) {
        List<int>& tried = play.added_on_x;
        // The limits are checked again because earlier columns may have used them up: with
        // max_on_table 2 and one animal there, the first success closes the rest. A column turned
        // away here isn't listed as tried, so it can still draw if a collection makes room; one
        // that draws and loses is done for this move.
        if (!play.can_add_now || !shouldAddFruits() ||
            std::find(tried.begin(), tried.end(), x) != tried.end()) {
            return nullptr;
        }
        tried.push_back(x);
        if (globalRandom().value() > kind.newProbability) {
            return nullptr;
        }
        ++play.fruit_on_table;
        ++play.fruit_on_level;
        return createFruit();
    }

    // How far the animals are from the bottom, and what keeps them there.
    void addSolverStats() {
        int count = 0;
        MoveDownStats sum{.info = &kind, .featureName = std::string(kind.featureName)};
        const Table& table = *algorithm->table;
        table.forEach([&](const Cell* cell, Point p) {
            if (!isOwn(*cell)) {
                return;
            }
            ++count;
            sum.averageHeight += static_cast<float>(p.y);
            for (int y = 0; y < p.y; ++y) {
                if (!table.getCell(p.x, y)->showable) {
                    ++sum.averageBlocked;
                } else if (!Cell::canFallDown(cell)) {
                    ++sum.averageNotMovable;
                }
            }
        });
        // Without animals there is nothing to report and the division would be by zero. Animals at
        // heights 2 and 6 give an averageHeight of 4.
        if (count > 0) {
            for (float* value : {&sum.averageHeight, &sum.averageBlocked, &sum.averageNotMovable}) {
                *value /= static_cast<float>(count);
            }
            core->solver.addMoveDownStats(std::move(sum));
        }
    }

    const MoveDownInfo& kind;
    InPlay<MoveDownInPlay> play{this};
};

} // namespace

MoveDownFeature::MoveDownFeature(const MoveDownInfo& info)
    : CollectedFruitsFeature({
          .levelInfoField = info.levelInfoField,
          .fruit = {.featureName = info.featureName, .aim = info.featureName},
          .algorithmCreator =
              [this](const Config& config) {
                  // Here this->info is the member; plain info would be the constructor's
                  // parameter, which may be gone when the extension is created. The extension
                  // keeps a reference to what it gets.
                  return std::make_unique<MoveDown_AlgorithmExtension>(config, this->info);
              },
      }),
      info(info) {}

} // namespace match3
