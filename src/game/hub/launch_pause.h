#pragma once

#include <span>

namespace game {

// How many launches must lie between two questions of one kind. A table has a row for each range of the
// launches so far.
struct LaunchPause {
    int launchesBelow;
    int notDone; // the player hasn't done yet what he was asked for
    int done;
};

// `shown` is the launch of the last question, 0 for none.
bool isPauseOver(std::span<const LaunchPause> pauses, int shown, bool isDone);

} // namespace game
