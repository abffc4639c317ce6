#pragma once

namespace game {

// Adds all analytics services that this build has keys for, in the order in which they hear of each
// event.
void initStatistics();

} // namespace game
