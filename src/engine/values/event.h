#pragma once

#include "engine/values/delegate.h"

#include <memory>
#include <utility>
#include <vector>

namespace engine {

// An event that its owner raises and others listen to. Listeners are called in the order of adding;
// one added twice is called twice, and removing it removes both. Adding and removing while the
// event is being raised takes effect with the next raise. A failing listener ends the raise, and
// its failure reaches the code that raised the event.
template <class... Args> class Event {
public:
    using Listener = Delegate<Args...>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    void AddListener(Listener listener);
    void RemoveListener(const Listener& listener);
    // For the next raise only, before the lasting listeners.
    void AddOnce(Listener listener);

    void Invoke(Args... args) const {
        if (state_) {
            state_->raise(args...);
        }
    }

    // A listener that raises this event in turn, for as long as the event exists.
    Listener raising();

    bool hasListeners() const { return state_ && !state_->listeners->empty(); }

private:
    struct State {
        std::shared_ptr<std::vector<Listener>> listeners =
            std::make_shared<std::vector<Listener>>();
        std::vector<Listener> once;

        void raise(Args... args);
    };

    std::shared_ptr<State>& state();
    std::vector<Listener>& changeable();

    std::shared_ptr<State> state_;
};

template <class... Args> void Event<Args...>::AddListener(Listener listener) {
    changeable().push_back(std::move(listener));
}

template <class... Args> void Event<Args...>::RemoveListener(const Listener& listener) {
    if (hasListeners()) {
        std::erase(changeable(), listener);
    }
}

template <class... Args> void Event<Args...>::AddOnce(Listener listener) {
    state()->once.push_back(std::move(listener));
}

template <class... Args> Delegate<Args...> Event<Args...>::raising() {
    return [event = std::weak_ptr<State>(state())](Args... args) {
        if (std::shared_ptr<State> live = event.lock()) {
            live->raise(args...);
        }
    };
}

template <class... Args> void Event<Args...>::State::raise(Args... args) {
    // The list is shared, not copied: it outlives a listener that destroys the event's owner, and
    // whoever changes the listeners meanwhile changes a copy.
    std::shared_ptr<const std::vector<Listener>> called = listeners;
    for (const Listener& listener : std::exchange(once, {})) {
        listener(args...);
    }
    for (const Listener& listener : *called) {
        listener(args...);
    }
}

template <class... Args> auto Event<Args...>::state() -> std::shared_ptr<State>& {
    if (!state_) {
        state_ = std::make_shared<State>();
    }
    return state_;
}

template <class... Args> auto Event<Args...>::changeable() -> std::vector<Listener>& {
    std::shared_ptr<std::vector<Listener>>& listeners = state()->listeners;
    if (listeners.use_count() > 1) {
        listeners = std::make_shared<std::vector<Listener>>(*listeners);
    }
    return *listeners;
}

// Nearly every file has one of these. They are compiled once, in event.cpp: all but the members that
// stand inside the class, which each file compiles again to copy them into its own code.
extern template class Delegate<>;
extern template class Event<>;

} // namespace engine
