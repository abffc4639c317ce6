/*
 * Names the delegate types for callbacks that take nothing, a bool, a 32-bit number or one T.
 */
#pragma once

#include "engine/values/delegate.h"
#include "framework/fwd.h"

#include <cstdint>

namespace framework {

using CallbackVoid = Delegate<>;
using CallbackSuccess = Delegate<bool>;
using CallbackPercents = Delegate<std::int32_t>;
template <class T> using GenericCallback = Delegate<T>;

} // namespace framework
