#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/host/hooks.h"
#include "match3/board/host/in_play.h"
#include "match3/board/level/level_info.h"
#include "match3/fwd.h"

#include <string>
#include <vector>

namespace match3 {

struct FruitSpawnInPlay {
    std::vector<int> fruit_colors_int; // the colours in play
    std::vector<float> probabilities;  // of each of them
};

// Which pieces enter the board: the first fill, and the new ones while others fall.
class Core_FruitSpawn : public CoreStage, public InPlay<FruitSpawnInPlay> {
public:
    static constexpr int FRUITS_NUMBER_FOR_DETONATION_END = 6;
    static constexpr float MIN_PROBABILITY = 0.05F;

    // How many colours are favoured, and their weight relative to an even share.
    struct ProbabilityPair {
        int fruits = 0;
        float increase = 1;
    };
    static ProbabilityPair assistanceConfig(LevelAssistanceType type);

    using InPlay::InPlay;

    void init(ShuffleMatch3Core* newCore);
    void fillTableOnStart();

    Shared<Fruit> createFallDownFruit(Cell* cell, Point p); // null when nothing enters here
    Shared<Fruit> createStandartColorFruit(int fruit_type, int line_direction);
    int getRandomNormalColor() const;

    // Features that supply pieces of their own; the first that answers wins.
    void addStartFruitCreator(RandomFruitCreator creator) {
        startFruitCreators.push_back(std::move(creator));
    }
    void addFallingFruitCreator(RandomFruitCreator creator) {
        fallingFruitCreators.push_back(std::move(creator));
    }

    int getColorsCount() const { return static_cast<int>(fruit_colors_int.size()); }
    int getColor(int x, int y) const;
    void addFruitColor(const std::vector<int>& possible_colors);
    void addFruitColorsIfFew(const std::vector<int>& possible_colors);

    std::vector<float> createProbabilities(int changeProbability, float coefficient) const;
    std::string serializeTable() const;

private:
    void initHardAssistAddFruit();
    void initFruitProbabilities();
    void initDefaultFruitSpawnPoints();
    void placePredefinedFruits();
    bool completesMatch(Point p, int color) const; // a piece of the colour in this cell
    bool addFirstMissing(const std::vector<int>& possible_colors);
    Shared<Fruit> createOtherFruit(const std::vector<RandomFruitCreator>& list, Point p) const;

    std::vector<RandomFruitCreator> startFruitCreators;
    std::vector<RandomFruitCreator> fallingFruitCreators;
};

} // namespace match3
