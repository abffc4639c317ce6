#pragma once

#include "engine/values/vector.h"
#include "match3/board/host/feature.h"
#include "match3/board/model/layer.h"
#include "match3/board/timeline/state_id.h"
#include "match3/features/base/extension_creator.h"
#include "match3/fwd.h"

#include <string>
#include <string_view>
#include <vector>

namespace match3 {

// Where in the depth of the board the view draws a kind.
enum class DrawZone { Default, FruitZone, ScoreZone, UnderZone };

// A kind of layer: something that lies in cells above their piece (top) or under it (bottom) and
// that detonations wear down. Obstacles, creatures, covers and marks are all such kinds.
//
// Each is one constant, which names only what differs from a plain layer:
//
//     inline StandartLayers RockFeature{{
//         .featureName = "Rock",
//         .levelInfoField = "rock",
//         .layerInfo = {.blockMovement = true, .isTopLayer = true},
//     }};
//
// What a kind does beyond losing layers is written in an extension of its own (see
// layers_algorithm_extension.h). A kind that needs ids or a reader of its own derives from this
// class.
//
// Levels list a kind's cells as [[x, y], layers]; of a kind that spans cells, its objects as
// [[[x, y], ...], layers].
class StandartLayers : public Feature {
public:
    struct Config {
        std::string_view featureName;    // the view finds the kind's looks by it, too
        std::string_view levelInfoField; // the level's key that lists it
        LayerInfo layerInfo;             // the rules
        std::string_view aim;            // counted when a cell is cleared of it
        bool incrementAimOnCreate = false;
        bool noDetonation = false;   // only features remove it
        int maxLayers = 1000;        // a level can't lay more into a cell
        std::vector<Feature*> needs; // they are on whenever this one is
        ExtensionCreator<Config> algorithmCreator = CreatorDefault;

        int removeDuration = 300; // milliseconds
        int createDuration = 300;
        int detonationAdditionalDelay = 0; // of removals

        // How the view draws it.
        int drawOrder = 0;
        DrawZone drawZone = DrawZone::FruitZone;
        bool rotateWithTable = false;
        float layerScale = 1;                 // in cells
        std::vector<float> layerScaleByLayer; // by count; others have layerScale
        Vec2 moveLayerRelative;               // in cells
        bool showNewImmediate = false;        // no fading in of the changed sprite
        bool showDetonationEffect = true;

        // Taken at registration.
        const AimInfo* aimInfo = nullptr;
        int levelInfoId = 0;
        int extensionId = 0;
        StateId stateId{0};
        int StateZone = 0;
        int StateTag = 0;
        int StateRemoveLayer = 0;
        int StateAddLayer = 0;
        int StateRemoveMultiLayer = 0;
    };

    explicit StandartLayers(Config config);
    StandartLayers(const StandartLayers&) = delete;
    StandartLayers& operator=(const StandartLayers&) = delete;

    Config config;

    void init() override;
    std::vector<LevelReader> getLevelReaders() override;
    AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level) override;
    std::string getId() const override { return std::string(config.featureName); }
    void enableFeature(LevelInfo& level) override;

    bool isOn(const LevelInfo& level) const;

    static std::unique_ptr<AlgorithmExtension> CreatorDefault(const Config& config);

private:
    void readLayers(LevelInfo& level, const JSONObject& level_info);
    void readMultiLayers(LevelInfo& level, const JSONObject& level_info);
};

} // namespace match3
