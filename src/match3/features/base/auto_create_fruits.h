#pragma once

#include "match3/board/host/feature.h"
#include "match3/board/model/fruit.h"
#include "match3/features/base/custom_fruit.h"
#include "match3/features/base/extension_creator.h"
#include "match3/fwd.h"

#include <string>
#include <string_view>
#include <vector>

namespace match3 {

// A kind of piece that a feature owns. It enters the board among the ordinary new pieces, and
// reacts to detonations in its own way.
//
// Each is one constant:
//
//     inline AutoCreateFruitsFeature SpiralFeature{{
//         .featureName = "Spiral",
//         .levelInfoField = "spiral",
//         .fruit = {.detonateAsNeigboor = true},
//     }};
//
// Kinds with colours, or ids of their own, derive from this class and prepare `config` in init,
// before they call the one here.
//
// A level has the kind when it says {"probability", "on_start"} under the kind's key, when it
// places a piece of the type itself, or when another feature needs it. With probability 1 it gets
// the same share of the new pieces as a colour.
class AutoCreateFruitsFeature : public Feature {
public:
    struct Config {
        std::string_view featureName;
        std::string_view levelInfoField;
        std::string_view fruitTypeName; // in level files; empty: the feature's name
        CustomFruit_Config fruit;       // its name, too, is the feature's unless it says other
        std::vector<Feature*> needs;    // they are on whenever this one is
        // The part that reacts to detonations; it may make none.
        ExtensionCreator<CustomFruit_Config> algorithmCreator = CreatorDefault;

        // Taken at registration. A new piece is like one of these.
        std::vector<Fruit> fruitTemplates;
        int levelInfoId = 0;
    };

    explicit AutoCreateFruitsFeature(Config config);
    AutoCreateFruitsFeature(const AutoCreateFruitsFeature&) = delete;
    AutoCreateFruitsFeature& operator=(const AutoCreateFruitsFeature&) = delete;

    Config config;

    // Takes a piece type, and makes a template without colour, unless there are any.
    void init() override;
    NameMap getFruitTypeMap() const override;
    std::vector<LevelReader> getLevelReaders() override;
    AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level) override;
    std::string getId() const override { return std::string(config.featureName); }
    void enableFeature(LevelInfo& level) override;

    bool isOn(const LevelInfo& level) const;

    static std::unique_ptr<AlgorithmExtension> CreatorDefault(const CustomFruit_Config& config);

private:
    void readLevelInfo(LevelInfo& level, const JSONObject& level_info);
    void switchOn(LevelInfo& level);
};

} // namespace match3
