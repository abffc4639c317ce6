#pragma once

#include "engine/values/event.h"
#include "framework/fwd.h"

#include <cstdint>

namespace framework {

using SignalVoid = Event<>;
using SignalInt = Event<std::int32_t>;
using SignalLong = Event<std::int64_t>;

template <class T> class Signal : public Event<T> {
public:
    using Event<T>::AddListener;
    // Every raise of this signal also raises the other, at this listener's place in the order.
    void AddListener(Signal& other) { AddListener(other.raising()); }
};

struct ExtendEvent {
    // Every raise of `event` also raises `other`.
    static void AddListener(SignalVoid& event, SignalVoid& other) {
        event.AddListener(other.raising());
    }
};

} // namespace framework
