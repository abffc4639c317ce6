#pragma once

#include "match3/board/host/algorithm_extension.h"
#include "match3/features/base/hit.h"
#include "match3/fwd.h"

#include <optional>
#include <string_view>
#include <vector>

namespace match3 {

// What a detonation does to the pieces of one type, and how the view draws them.
struct CustomFruit_Config {
    std::string_view featureName;       // the view finds the kind's looks by it
    std::string_view aim;               // counted when a piece is removed
    bool taskTag_color = false;         // as one of its colour
    bool taskTag_lineDirection = false; // or else as one of its direction
    bool detonateAsNeigboor = false;    // a detonation next to it removes it, too
    bool removeBottomLayers = true;     // a direct hit also reaches the layer under it
    bool allowAutoReplacement = false;  // a special piece made in its cell takes its place
    int zindex = 300;                   // depth in the view

    // Taken at registration.
    int fruitType = 0;
    int extensionId = 0;
    const AimInfo* aimInfo = nullptr;
};

inline const Effect<CustomFruit_Config> CustomFruitEffect{"CustomFruit"};

// One such kind in one game. Kinds that do more than disappear override onFruitDetonated.
class CustomFruit_AlgorithmExtension : public AlgorithmExtension {
public:
    explicit CustomFruit_AlgorithmExtension(const CustomFruit_Config& config) : config(config) {}

    const CustomFruit_Config& config;

    // Puts a new piece of the kind in the place of the cell's piece; an empty cell stays empty.
    void addFruit(const Hit& at);

    int getId() const override { return config.extensionId; }
    void init() override; // those that override it call it first
    std::vector<FruitDetonationCalculator> getCalculatorFruit() override;
    Effects getAnimationExtensions() override;

protected:
    ShuffleMatch3Core* core = nullptr;
    DefaultSwipeCombos* standartCombinations = nullptr;

    // False when the kind has seen to the cell itself; otherwise the piece is removed.
    virtual bool onFruitDetonated(const Hit&) { return true; }
    virtual Shared<Fruit> createFruit();

private:
    std::optional<FruitDetonationResult> detonateFruit(int delay, FigureDetonation* info,
                                                       Point point, Cell* cell, bool is_neighboor);
};

} // namespace match3
