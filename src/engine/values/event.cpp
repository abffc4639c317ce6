/*
 * Holds the one shared instantiation of delegates and events without arguments.
 */
#include "engine/values/event.h"

namespace engine {

template class Delegate<>;
template class Event<>;

} // namespace engine
