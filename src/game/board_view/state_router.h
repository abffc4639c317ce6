#pragma once

#include "engine/values/delegate.h"
#include "game/board_view/fwd.h"

#include <vector>

namespace game {

using StateListener = Delegate<const StateChange&>;

// Hands each record to those who show the records of its zone and tag (see StateId).
class StateRouter {
public:
    // One that is registered twice is called twice; an empty one is ignored.
    void registerNewStateListener(int zone, int tag, StateListener listener);
    void route(const StateChange& change) const;
    void destroy() { listeners_.clear(); }

private:
    using Listeners = std::vector<StateListener>;
    const Listeners* find(int state) const;

    std::vector<std::vector<Listeners>> listeners_; // by zone and tag
};

} // namespace game
