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

    void AddListener(Listener listener) { changeable().push_back(std::move(listener)); }
    void RemoveListener(const Listener& listener) {
        if (hasListeners()) {
            std::erase(changeable(), listener);
        }
    }

    // For the next raise only, before the lasting listeners.
    void AddOnce(Listener listener) { state()->once.push_back(std::move(listener)); }

    void Invoke(Args... args) const {
        if (state_) {
            state_->raise(args...);
        }
    }

    // A listener that raises this event in turn, for as long as the event exists.
    Listener raising() {
        return [event = std::weak_ptr<State>(state())](Args... args) {
            if (std::shared_ptr<State> live = event.lock()) {
                live->raise(args...);
            }
        };
    }

    bool hasListeners() const { return state_ && !state_->listeners->empty(); }

private:
    struct State {
        std::shared_ptr<std::vector<Listener>> listeners =
            std::make_shared<std::vector<Listener>>();

        std::vector<Listener> once;

        void raise(Args... args) {
            // The list is shared, not copied: it outlives a listener that destroys the event's
            // owner, and whoever changes the listeners meanwhile changes a copy.
            std::shared_ptr<const std::vector<Listener>> called = listeners;
            for (const Listener& listener : std::exchange(once, {})) {
                listener(args...);
            }
            for (const Listener& listener : *called) {
                listener(args...);
            }
        }
    };

    std::shared_ptr<State>& state() {
        if (!state_) {
            state_ = std::make_shared<State>();
        }
        return state_;
    }
    std::vector<Listener>& changeable() {
        std::shared_ptr<std::vector<Listener>>& listeners = state()->listeners;
        if (listeners.use_count() > 1) {
            listeners = std::make_shared<std::vector<Listener>>(*listeners);
        }
        return *listeners;
    }

    std::shared_ptr<State> state_;
};

// Nearly every file has one of these; they are compiled once, in event.cpp.
extern template class Delegate<>;
extern template class Event<>;

} // namespace engine
