/*
 * An obstacle that grows back: after a player's move that detonated something, each cell of it
 * that lost no layer and is below the maximum gains one. The start callback opens the record of
 * the move, onLayerRemoved fills it, and the finish callback uses it and clears it again.
 */
#include "match3/features/black_shell.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <algorithm>

namespace match3 {

namespace {

constexpr int DEFAULT_BLACK_SHELL_MAX_LAYERS = 3;

struct BlackShellInPlay {
    bool listening_move = false; // the player's move is running
    PointList detonated;         // cells that it has taken a layer from
};

class BlackShell_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

    void init() override {
        Layers_AlgorithmExtension::init();
        // A level may set its own maximum; anything below 1 falls back to 3.
        int asked = algorithm->levelInfo->level_info.getInt("blackShell_maxLayers");
        max_layers = asked < 1 ? DEFAULT_BLACK_SHELL_MAX_LAYERS : asked;
    }
    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        return {[this](bool user_initiated) {
            // Starts that the player didn't cause leave the record alone, so they neither begin a
            // round of growth nor wipe out what the move has hit so far.
            if (user_initiated) {
                play.listening_move = true;
                play.detonated.clear();
            }
        }};
    }
    std::vector<DetonationFinishedCallback> getDetonationFinishedCallbacks() override {
        return {[this](bool has_something_detonated) {
            if (play.listening_move && has_something_detonated) {
                // Must come before the list is cleared, since getNotDetonate reads it. Without the
                // clearing below, a later detonation not started by the player could make the
                // shells grow again.
                addLayer(algorithm->taskPlanner.lastTaskEndFrame, getNotDetonate(),
                         {.notify_statistics = true});
            }
            play.listening_move = false;
            play.detonated.clear();
            return false;
        }};
    }

private:
    void onLayerRemoved(const Hit& hit, int) override { play.detonated.push_back(hit.point); }

    PointList getNotDetonate() const {
        PointList grow = getLayerPoints();
        // With a maximum of 3, a cell with 3 layers stays as it is and an untouched one with 2
        // goes to 3. One that the move took from 2 to 1 keeps its 1. Cells that lost their last
        // layer aren't in the list to begin with, so a cleared shell doesn't come back.
        std::erase_if(grow, [this](Point p) {
            return algorithm->table->getCell(p)->getLayer(layerId) >= max_layers ||
                   std::find(play.detonated.begin(), play.detonated.end(), p) !=
                       play.detonated.end();
        });
        return grow;
    }

    int max_layers = 0;
    InPlay<BlackShellInPlay> play{this};
};

} // namespace

StandartLayers BlackShellFeature{{
    .featureName = "BlackShell",
    .levelInfoField = "blackShell",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreCreate = -1,
                  .solverScoreRemove = 1},
    .aim = "BlackShell",
    .algorithmCreator = creates<BlackShell_AlgorithmExtension>,
    .drawOrder = 400,
}};

} // namespace match3
