/*
 * Swaps the chameleons of one kind to their other colour once a player's move has ended. The start
 * callback marks the move in the play state; the finish callback takes the mark back and calls
 * changeColors, which gathers the new pieces into one detonation record and sends it to animation.
 * All of it finds chameleons by the piece type that init registers.
 */
#include "match3/features/chameleons.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"

#include <utility>

namespace match3 {

namespace {

struct ChameleonInPlay {
    bool is_going_to_change = false; // the player's move is running
};

class Chameleon_AlgorithmExtension : public CustomFruit_AlgorithmExtension {
public:
    Chameleon_AlgorithmExtension(const CustomFruit_Config& config,
                                 const ChameleonFeature::Kind& kind)
        : CustomFruit_AlgorithmExtension(config), kind(kind) {}

    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        // A start that the player did not cause must not wipe the mark of a move still running,
        // hence |=.
        return {[this](bool user_initiated) { play.is_going_to_change |= user_initiated; }};
    }
    std::vector<DetonationFinishedCallback> getDetonationFinishedCallbacks() override {
        return {[this](bool has_something_detonated) {
            // The exchange stands first so that the mark goes even when nothing has detonated and
            // cannot leak into a later finish.
            return std::exchange(play.is_going_to_change, false) && has_something_detonated &&
                   changeColors();
        }};
    }

private:
    bool changeColors() {
        auto info = FigureDetonation::createEmpty();
        algorithm->table->forEach([&](const Cell* cell, Point p) {
            if (!cell->fruit || cell->fruit->type != config.fruitType) {
                return;
            }
            // In Chameleon1 blue turns orange and orange turns blue.
            int color =
                cell->fruit->color == kind.fruitColorA ? kind.fruitColorB : kind.fruitColorA;
            info->replaceFruitsDuringDetonation.set(p, make<Fruit>(algorithm->NextID(), color,
                                                                   config.fruitType,
                                                                   FruitLineDirection::None));
            standartCombinations->removePointFruitExtended(0, info, p, true);
        });
        if (info->replaceFruitsDuringDetonation.empty()) {
            return false;
        }
        core->calculateDetonation.sendToAnimation(info);
        return true;
    }

    const ChameleonFeature::Kind& kind;
    InPlay<ChameleonInPlay> play{this};
};

} // namespace

ChameleonFeature::ChameleonFeature(const Kind& kind)
    : AutoCreateFruitsFeature({
          .featureName = kind.featureName,
          .levelInfoField = kind.levelInfoField,
          .fruit = {.aim = "AimFruits", .taskTag_color = true, .allowAutoReplacement = true},
          .algorithmCreator =
              [this](const CustomFruit_Config& fruit) {
                  // The member, not the constructor's argument: the extension keeps a reference to
                  // it.
                  return std::make_unique<Chameleon_AlgorithmExtension>(fruit, this->kind);
              },
      }),
      kind(kind) {}

// The type and both templates must be in the config before the base init runs. The colours are
// read only here because their ids are not known at construction.
void ChameleonFeature::init() {
    int type = FruitType::getId();
    Fruit::registerColorFruitType(type);
    config.fruit.fruitType = type;
    for (int color : {kind.fruitColorA, kind.fruitColorB}) {
        config.fruitTemplates.emplace_back(0, color, type, FruitLineDirection::None);
    }
    AutoCreateFruitsFeature::init();
}

} // namespace match3
