/*
 * Reorders the normal pieces that can be swiped until the board offers a move. Each attempt writes
 * a random order into the live table, asks findMoves about it and writes the old order back, so
 * shuffle has to apply the accepted one again before it plans the records and starts the
 * detonation. One list of replacements, holding each piece with its old and new place, serves to
 * apply, revert and animate.
 */
#include "match3/board/core/core_shuffle.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/timeline/core_states.h"

namespace match3 {

void Core_Shuffle::shuffle(bool subtractMove, bool startAnimation) {
    Replacements replacements = shufflePrivate();
    // Also empty when the board has no normal piece to move, since every attempt then has nothing
    // to return.
    if (replacements.empty()) {
        core->gameRunner.onNoMoreMoves();
        if (startAnimation) {
            algorithm->startAnimation(); // at its end the player is told
        }
        return;
    }
    applyReplacements(replacements, false);
    core->detonation.prepareForDetonation();
    auto info = FigureDetonation::createEmpty();
    planShuffleAnimation(0, info, replacements);
    core->calculateDetonation.sendToAnimation(info);
    core->detonation.startDetonation(
        {.noMoveSubtracting = !subtractMove, .noAnimationAutoStart = !startAnimation});
}

auto Core_Shuffle::shufflePrivate() -> Replacements {
    Replacements replacements;
    for (int i = 0; i < MaxAttempts && replacements.empty(); ++i) {
        replacements = shuffleIteration();
    }
    return replacements;
}

// Lines that the new order happens to form don't matter: they go off after the shuffle.
auto Core_Shuffle::shuffleIteration() -> Replacements {
    Replacements replacements;
    PointList places;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (cell->showable && Cell::canSwipeCell(cell) && cell->fruit->type == FruitType::Normal) {
            auto replacement = make<ShuffleReplacement>();
            replacement->fruit = cell->fruit;
            replacement->oldPoint = p;
            replacements.push_back(replacement);
            places.push_back(p);
        }
    });
    // Both lists were filled together, so shuffling the places alone gives a permutation: A, B, C
    // turned into C, A, B sends the first piece to C. A piece may also stay where it is.
    URandom::shuffleArray(places);
    for (std::size_t i = 0; i < places.size(); ++i) {
        replacements[i]->newPoint = places[i];
    }

    // The order is tried on the real table, so it must be reverted whatever the answer is.
    applyReplacements(replacements, false);
    bool hasMoves = !core->findMoves.getAllPossibleMoves().empty();
    applyReplacements(replacements, true);
    return hasMoves ? replacements : Replacements();
}

void Core_Shuffle::applyReplacements(const Replacements& replacements, bool revert) {
    for (const auto& replacement : replacements) {
        Point p = revert ? replacement->oldPoint : replacement->newPoint;
        // The piece comes from the replacement and not from another cell, so overwriting cells one
        // after the other loses none.
        algorithm->table->getCell(p)->fruit = replacement->fruit;
    }
}

void Core_Shuffle::planShuffleAnimation(int delay, FigureDetonation* info,
                                        const Replacements& replacements) {
    for (const auto& replacement : replacements) {
        Point p = replacement->oldPoint;
        info->addAnimationAction(p, StateChange::create(CoreStates::ShufflePoint, p, ShuffleTime,
                                                        delay, replacement->fruit->ID, replacement,
                                                        true));
    }
    // One record stands for the whole shuffle, attached to the first piece's old place. front()
    // needs a list that isn't empty, which shuffle ensures by returning early.
    Point first = replacements.front()->oldPoint;
    info->addAnimationAction(first, StateChange::create(CoreStates::ShuffleInfo, first, ShuffleTime,
                                                        delay, 0, nullptr, false));
}

} // namespace match3
