/*
 * Counts numbered pieces down after the player's moves and turns those that reach 0 into plain
 * ones. The start callback remembers that the player began the detonation, and the finish callback
 * then runs countDown, which changes the board at once and plans records that show the change
 * later. All kinds share the IDs that the first init takes, with the number stored as an offset
 * among the line directions. In a level only the first enabled kind adds the counting extension,
 * which handles the timers of every colour.
 */
#include "match3/features/timer_fruits.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/timeline/state_id.h"

#include <algorithm>
#include <string>
#include <utility>

namespace match3 {

namespace {

constexpr int QuantityUpdateDuration = 150;
constexpr int TimerDetonateDuration = 2000;
constexpr int TimerSimpleDetonateDuration = 200;
constexpr int TimerDetonateDelay = 100;

// In the level of one game.
struct TimerExtensionRegistration {
    bool registered = false; // by the first kind that the level has
};

struct TimerFruitInPlay {
    bool is_going_to_count = false; // the player's move is running
};

class TimerFruit_AlgorithmExtension : public CustomFruit_AlgorithmExtension {
public:
    using CustomFruit_AlgorithmExtension::CustomFruit_AlgorithmExtension;

    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        // Or-ed in, so a later start within the same move that the player didn't cause leaves the
        // mark standing.
        return {[this](bool user_initiated) { play.is_going_to_count |= user_initiated; }};
    }
    std::vector<DetonationFinishedCallback> getDetonationFinishedCallbacks() override {
        return {[this](bool has_something_detonated) {
            // The mark is cleared first, whatever the outcome. If has_something_detonated were
            // tested before it, a move without a detonation would leave the mark set for a later
            // one. The result is true only if there was a timer to count.
            return std::exchange(play.is_going_to_count, false) && has_something_detonated &&
                   countDown();
        }};
    }
    Effects getAnimationExtensions() override { return {TimerFruitEffect(config)}; }

private:
    // All timers at once, when everything else of the move has been shown.
    bool countDown() {
        StateChanges records;
        bool movesErased = false;
        algorithm->table->forEach([&](Cell* cell, Point p) {
            Shared<Fruit> timer = cell->fruit;
            // The piece type is common to all kinds, so this finds timers of every colour.
            if (!timer || timer->type != config.fruitType) {
                return;
            }
            auto shown = make<TimerFruit_AnimationInfo>();
            // A timer that shows 9 goes to 8. One without a number counts as 10 and so goes to 9,
            // and the lower bound keeps it from falling below 0.
            shown->newCount = std::max(TimerFruitFeature::getFruitTimerCount(*timer) - 1, 0);
            shown->newLineDirection = TimerFruitFeature::getLineDirectionsByCount(shown->newCount);
            timer->lineDirection = shown->newLineDirection;
            core->solver.addTimerFruitInfo(shown->newCount);
            records.push_back(StateChange::create(TimerFruitFeature::StateChangeQuantity, p,
                                                  QuantityUpdateDuration, 0, timer->ID, shown,
                                                  true));
            if (shown->newCount == 0) {
                // Only the first timer to reach 0 takes the moves, and only if some are left. With
                // 5 moves and two timers at 0, the first gets the long record that erases the
                // moves and the second the short one; with no moves left, both get the short one.
                bool erasesMoves = !movesErased && core->game_status->moves() > 0;
                movesErased |= erasesMoves;
                records.push_back(explode(*cell, p, erasesMoves));
            }
        });
        if (movesErased) {
            core->gameRunner.movesErased = true;
        }
        TaskPlanner& planner = algorithm->taskPlanner;
        planner.addTasksWithDelayAsLastTimeframe(planner.lastTaskEndFrame, records);
        return !records.empty();
    }

    // The cell gets its plain piece right away, in the same colour but with a new ID. The record
    // names the old timer's ID and carries the new piece, so that the change can be shown later.
    // The solver is told of a loss even if no moves are left to erase.
    Shared<StateChange> explode(Cell& cell, Point p, bool erasesMoves) {
        core->solver.solverForceLose();
        // Held here because the cell's own pointer is overwritten before the timer's ID goes into
        // the record.
        Shared<Fruit> timer = cell.fruit;
        auto left = make<TimerFruit_Replacement>();
        left->fruit = make<Fruit>(algorithm->NextID(), timer->color, FruitType::Normal,
                                  FruitLineDirection::None);
        cell.fruit = left->fruit;
        return erasesMoves ? StateChange::create(TimerFruitFeature::StateDetonateAndEraseMoves, p,
                                                 TimerDetonateDuration, TimerDetonateDelay,
                                                 timer->ID, left, true)
                           : StateChange::create(TimerFruitFeature::StateDetonate, p,
                                                 TimerSimpleDetonateDuration, TimerDetonateDelay,
                                                 timer->ID, left, true);
    }

    InPlay<TimerFruitInPlay> play{this};
};

} // namespace

TimerFruitFeature::TimerFruitFeature(const Kind& kind)
    : AutoCreateFruitsFeature({
          .featureName = kind.featureName,
          .levelInfoField = kind.levelInfoField,
          .fruitTypeName = "Timer",
          .fruit = {.featureName = "TimerFruit",
                    .aim = "AimFruits",
                    .taskTag_color = true,
                    .allowAutoReplacement = true},
          .algorithmCreator = [](const auto&) { return nullptr; }, // see getAlgorithmExtensions
      }),
      fruitColor(kind.fruitColor) {}

// Relies on getId handing out consecutive numbers: nothing else may take a line direction between
// the first call and the end of the loop. If noTimeLeft is 20, then 21 to 29 stand for 1 to 9,
// although the loop discards what it gets.
void TimerFruitFeature::takeSharedIds() {
    noTimeLeft = FruitLineDirection::getId();
    for (int count = 1; count <= TIMER_MAX; ++count) {
        FruitLineDirection::getId();
    }
    timerFruitType = FruitType::getId();
    Fruit::registerColorFruitType(timerFruitType);
    timerFruitExtensionId = AlgorithmExtension::assignExtensionID();
    levelInfoExtensionId = LevelInfo::getExtensionID();

    StateId ids = StateId::create();
    int tag = ids.createTag();
    StateChangeQuantity = ids.createState(tag);
    StateDetonate = ids.createState(tag);
    StateDetonateAndEraseMoves = ids.createState(tag);
}

void TimerFruitFeature::init() {
    // 0 means that no kind has been set up yet. The first one takes the IDs for all, and the later
    // ones only copy them into their config, which has to be filled before the base's init runs.
    if (timerFruitType == 0) {
        takeSharedIds();
    }
    config.fruit.fruitType = timerFruitType;
    config.fruit.extensionId = timerFruitExtensionId;
    config.fruitTemplates.emplace_back(0, fruitColor, timerFruitType,
                                       getLineDirectionsByCount(TIMER_MAX));
    AutoCreateFruitsFeature::init();
}

NameMap TimerFruitFeature::getFruitLineDirectionMap() const {
    NameMap names;
    // Starts at 1, so the direction of 0 has no name.
    for (int count = 1; count <= TIMER_MAX; ++count) {
        names.set("Timer" + std::to_string(count), getLineDirectionsByCount(count));
    }
    return names;
}

AlgorithmExtensions TimerFruitFeature::getAlgorithmExtensions(LevelInfo& level) {
    AlgorithmExtensions own = AutoCreateFruitsFeature::getAlgorithmExtensions(level);
    auto* timers = level.getExtensionInfo<TimerExtensionRegistration>(levelInfoExtensionId);
    // isOn comes first, so that a kind missing from the level doesn't use up the registration.
    // With an extension for each kind, every timer would be counted by each of them: in a level
    // with three kinds, 9 would drop to 6 in one move.
    if (isOn(level) && !std::exchange(timers->registered, true)) {
        own.push_back(std::make_unique<TimerFruit_AlgorithmExtension>(config.fruit));
    }
    return own;
}

int TimerFruitFeature::getFruitTimerCount(const Fruit& timer) {
    int count = timer.lineDirection - noTimeLeft;
    // With noTimeLeft at 20, the direction 24 gives 4, while 0 gives -20, which is out of range
    // and so becomes 10.
    return 0 <= count && count <= TIMER_MAX ? count : TIMER_MAX + 1;
}

// Only the upper end is limited: 10 gets the direction of 9, but a negative count would give a
// direction from before the timers' own range.
int TimerFruitFeature::getLineDirectionsByCount(int count) {
    return noTimeLeft + std::min(count, TIMER_MAX);
}

} // namespace match3
