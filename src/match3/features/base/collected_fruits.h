#pragma once

#include "match3/board/host/feature.h"
#include "match3/features/base/custom_fruit.h"
#include "match3/features/base/extension_creator.h"
#include "match3/fwd.h"

#include <string>
#include <string_view>
#include <vector>

namespace match3 {

// What a level says of such a kind.
struct CollectedFruits_LevelInfo {
    int on_start = 0; // how many the board holds at the start, those that the level places included
    int max_on_table = 0; // for kinds that also enter later
    int max_on_level = 0; // in the whole game; 0: any number
};

// A kind of piece that no match or detonation removes: it stands on the board until it can be
// collected for its aim. Where it starts and where it is collected is told by its extension.
class CollectedFruitsFeature : public Feature {
public:
    struct Config {
        std::string_view levelInfoField;
        CustomFruit_Config fruit;
        ExtensionCreator<Config> algorithmCreator;

        int levelInfoId = 0; // taken at registration
    };

    explicit CollectedFruitsFeature(Config config);
    CollectedFruitsFeature(const CollectedFruitsFeature&) = delete;
    CollectedFruitsFeature& operator=(const CollectedFruitsFeature&) = delete;

    Config config;

    void init() override;
    NameMap getFruitTypeMap() const override;
    std::vector<LevelReader> getLevelReaders() override;
    AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level) override;
    std::string getId() const override { return std::string(config.fruit.featureName); }

private:
    void readLevelInfo(LevelInfo& level, const JSONObject& level_info);
};

// One such kind in one game.
class CollectedFruits_AlgorithmExtension : public CustomFruit_AlgorithmExtension {
public:
    CollectedFruits_AlgorithmExtension(const CollectedFruitsFeature::Config& config,
                                       int delayBeforeCollect);

    void init() override; // those that override it call it first
    std::vector<FruitDetonationCalculator> getCalculatorFruit() override { return {}; }
    std::vector<FruitDetonationCalculator> getCalculatorConditionFruits() override;
    std::vector<PredefinedFruitsHook> hooksPredefinedFruitsAdded() override;

protected:
    CollectedFruits_LevelInfo info;

    bool isOwn(const Cell& cell) const;

    virtual bool canStartIn(const Cell& cell, Point p) const = 0;
    virtual void onBoardFilled() {} // the starting pieces are there
    // No layer keeps the piece from being collected.
    virtual bool canCollect(const Cell&) const { return true; }
    virtual void onCollected() {}

private:
    void placeStartingFruits();
    std::optional<FruitDetonationResult> collect(int delay, Shared<FigureDetonation> detonation,
                                                 Point point, Cell* cell, bool is_neighboor);

    const int levelInfoId_;
    const int delayBeforeCollect_; // milliseconds
};

} // namespace match3
