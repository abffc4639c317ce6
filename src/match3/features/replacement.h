#pragma once

#include "match3/features/base/hit.h"
#include "match3/fwd.h"

#include <utility>
#include <vector>

namespace match3 {

enum class Replacement { Gum, Chocolate, Beton, Spiral, StripedFruit, Grate, SuperFruit, Bomb };

struct ReplacementPair {
    Replacement type;
    int layers = 1; // the most that it adds
};

// What a feature can turn cells into. A constant beside the feature:
//
//     const Replacements replacements{{{Replacement::Gum}, {Replacement::Beton, 3}}};
//
// The feature names `.needs = replacements.needs()`, and in a game calls
// `replacements.applyReplacement(*algorithm, hit)`.
class Replacements {
public:
    explicit Replacements(std::vector<ReplacementPair> pairs) : pairs(std::move(pairs)) {}

    const std::vector<ReplacementPair> pairs;

    std::vector<Feature*> needs() const;
    // Turns a cell with a piece into one of them, each as likely as the others. Those whose feature
    // the game doesn't have are left out.
    void applyReplacement(Algorithm& algorithm, const Hit& at) const;
    // A certain one, with exactly as many layers. Without its feature the cell stays as it is.
    static void applyReplacementPoint(Algorithm& algorithm, Replacement type, int layers,
                                      const Hit& at);
};

} // namespace match3
