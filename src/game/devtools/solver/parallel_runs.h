#pragma once

#include "game/devtools/solver/solver_level_result.h"
#include "game/fwd.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace game {

// Plays a level many times, on all cores. A game needs a process of its own, since registries and
// chance are the process's. Run n draws from seed + n, so the results don't depend on the machine.
std::vector<SolverLevelResult> solveInProcesses(const std::shared_ptr<const ILevelInfoExtra>& level,
                                                int runs, std::uint64_t seed,
                                                const std::function<void(int done)>& progress);

} // namespace game
