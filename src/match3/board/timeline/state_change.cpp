/*
 * Builds the timed records that the planner places and the view shows. Both factories take the
 * duration before the start time; as both are plain ints, a swap would go unnoticed.
 */
#include "match3/board/timeline/state_change.h"

namespace match3 {

Shared<StateChange> StateChange::create(int state, Point point, int duration, int startTime,
                                        int textureId, Shared<StateArgument> argument,
                                        bool isBlockingTask) {
    auto change = make<StateChange>();
    change->newState = state;
    change->point = point;
    change->duration = duration;
    change->startTime = startTime;
    change->textureId = textureId;
    change->argument = std::move(argument);
    change->isBlockingTask = isBlockingTask;
    return change;
}

Shared<StateChange> StateChange::createNoPoint(int state, int duration, int startTime,
                                               int textureId, Shared<StateArgument> argument,
                                               bool isBlockingTask) {
    auto change =
        create(state, {}, duration, startTime, textureId, std::move(argument), isBlockingTask);
    // The point stays at its default and means nothing; this flag keeps the planner from waiting
    // for that cell or marking it busy.
    change->noPoint = true;
    return change;
}

} // namespace match3
