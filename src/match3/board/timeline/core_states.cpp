/*
 * Takes five tags and then numbers eleven states of the core from the same StateId, tags first
 * because createState needs their values.
 */
#include "match3/board/timeline/core_states.h"

#include "match3/board/timeline/state_id.h"

namespace match3 {

void CoreStates::create(StateId& ids) {
    CoreStateTags::Swipe = ids.createTag();
    CoreStateTags::FallingSystem = ids.createTag();
    CoreStateTags::Score = ids.createTag();
    CoreStateTags::Shuffle = ids.createTag();
    CoreStateTags::Aims = ids.createTag();

    SwipeForward = ids.createState(CoreStateTags::Swipe);
    SwipeBackward = ids.createState(CoreStateTags::Swipe);
    // The state number does not restart with a tag: from a fresh StateId of zone 1, this third
    // state gets 10203.
    MoveFruitDown = ids.createState(CoreStateTags::FallingSystem);
    ShowScore = ids.createState(CoreStateTags::Score);
    FlyPlacedFruit = ids.createState(CoreStateTags::Score);
    ShufflePoint = ids.createState(CoreStateTags::Shuffle);
    ShuffleInfo = ids.createState(CoreStateTags::Shuffle);
    AimShow = ids.createState(CoreStateTags::Aims);
    AimCollect = ids.createState(CoreStateTags::Aims);
    AimHide = ids.createState(CoreStateTags::Aims);
    // Tag 0 was not handed out by createTag, whose numbers begin at 1.
    ShowShine = ids.createState(CoreStateTags::Shine);
}

} // namespace match3
