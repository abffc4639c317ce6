/*
 * Hands a state change to the listeners of its zone and tag, in the order in which they
 * registered. The lists stand in a table by zone and then tag, which registering grows as needed
 * and routing only reads.
 */
#include "game/board_view/state_router.h"

#include "match3/board/timeline/state_change.h"
#include "match3/board/timeline/state_id.h"

#include <utility>

namespace game {

namespace {

// The index must not be negative, as it would become a huge size. The reference holds only until
// the list grows again.
template <class T> T& growTo(std::vector<T>& list, int index) {
    auto at = static_cast<std::size_t>(index);
    if (at >= list.size()) {
        list.resize(at + 1);
    }
    return list[at];
}

} // namespace

void StateRouter::registerNewStateListener(int zone, int tag, StateListener listener) {
    // An empty listener is left out here because route calls each one without a test.
    if (listener) {
        growTo(growTo(listeners_, zone), tag).push_back(std::move(listener));
    }
}

void StateRouter::route(const StateChange& change) const {
    // Looked up anew for each, since a listener may end the level, and with it all listening.
    for (std::size_t i = 0;; ++i) {
        const Listeners* listeners = find(change.newState);
        // Also ends the loop when a listener has shortened or emptied the list meanwhile.
        if (!listeners || i >= listeners->size()) {
            return;
        }
        (*listeners)[i](change);
    }
}

const StateRouter::Listeners* StateRouter::find(int state) const {
    // A zone or tag beyond the table simply has no listeners.
    auto zone = static_cast<std::size_t>(StateId::zoneOf(state));
    auto tag = static_cast<std::size_t>(StateId::tagOf(state));
    return zone < listeners_.size() && tag < listeners_[zone].size() ? &listeners_[zone][tag]
                                                                     : nullptr;
}

} // namespace game
