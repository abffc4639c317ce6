/*
 * Keeps out of line how a Life is freed and how using something gone throws.
 */
#include "engine/values/ref.h"

#include <stdexcept>

namespace engine::detail {

void freeLife(Life* life) noexcept { delete life; }

void throwGone() { throw std::logic_error("an object was used that is missing or has gone"); }

} // namespace engine::detail
