/*
 * Turns an opened mystery cell into something drawn from a fixed list. The same list tells the
 * feature what it needs, so the two can't drift apart.
 */
#include "match3/features/mystery_cell.h"

#include "match3/features/replacement.h"

namespace match3 {

namespace {

// Has to stay above MysteryCellFeature, whose construction calls needs(): globals in one source
// file are built from top to bottom.
const Replacements replacements{{
    {Replacement::Chocolate},
    {Replacement::Beton, 3},
    {Replacement::Gum},
    {Replacement::Grate},
    {Replacement::StripedFruit},
    {Replacement::SuperFruit},
    {Replacement::Bomb},
    {Replacement::Spiral},
}};

class MysteryCell_AlgorithmExtension : public CustomFruit_AlgorithmExtension {
public:
    using CustomFruit_AlgorithmExtension::CustomFruit_AlgorithmExtension;

private:
    bool onFruitDetonated(const Hit& hit) override {
        replacements.applyReplacement(*algorithm, hit);
        return false;
    }
};

} // namespace

AutoCreateFruitsFeature MysteryCellFeature{{
    .featureName = "MysteryCell",
    .levelInfoField = "mysteryCell",
    .fruit = {.detonateAsNeigboor = true},
    .needs = replacements.needs(),
    .algorithmCreator = creates<MysteryCell_AlgorithmExtension>,
}};

} // namespace match3
