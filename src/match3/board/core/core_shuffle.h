#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/model/fruit.h"
#include "match3/board/timeline/state_change.h"
#include "match3/fwd.h"

namespace match3 {

// One piece that a shuffle moves; the argument of its record.
struct ShuffleReplacement : StateArgument {
    Point oldPoint;
    Shared<Fruit> fruit;
    Point newPoint;
};

// Rearranges the normal pieces until there is a move. Gives up after ten attempts.
class Core_Shuffle : public CoreStage {
public:
    static constexpr int ShuffleTime = 1000;
    static constexpr int MaxAttempts = 10;

    using Replacements = List<Shared<ShuffleReplacement>>;

    void shuffle(bool subtractMove, bool startAnimation);

    // One attempt, or all of them; the board stays as it was. Empty when there was no move.
    Replacements shuffleIteration();
    Replacements shufflePrivate();
    void applyReplacements(const Replacements& replacements, bool revert);
    void planShuffleAnimation(int delay, FigureDetonation* info, const Replacements& replacements);
};

} // namespace match3
