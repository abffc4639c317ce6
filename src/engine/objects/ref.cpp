/*
 * Keeps the throw in one place, so callers need only a call.
 */
#include "engine/objects/ref.h"

#include <stdexcept>

namespace engine::detail {

void throwGone() { throw std::logic_error("an object was used that is missing or has gone"); }

} // namespace engine::detail
