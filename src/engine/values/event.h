#pragma once

#include "engine/values/delegate.h"

#include <memory>
#include <utility>
#include <vector>

namespace engine {

// An event that its owner raises and others listen to. Listeners are called in the order of adding;
// one added twice is called twice, and removing it removes both. Adding and removing while the event
// is being raised takes effect with the next raise. A failing listener ends the raise, and its
// failure reaches the code that raised the event.
template <class... Args>
class Event {
public:
    using Listener = Delegate<Args...>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    void AddListener(Listener listener) { changeable().push_back(std::move(listener)); }
    void RemoveListener(const Listener& listener) {
        if (listeners_)
            std::erase(changeable(), listener);
    }

    void Invoke(Args... args) const {
        // The list is shared, not copied: it outlives a listener that destroys the event's owner, and
        // whoever changes the listeners meanwhile changes a copy.
        std::shared_ptr<const std::vector<Listener>> called = listeners_;
        if (!called)
            return;
        for (const Listener& listener : *called)
            listener(args...);
    }

    bool hasListeners() const { return listeners_ && !listeners_->empty(); }

private:
    std::vector<Listener>& changeable() {
        if (!listeners_)
            listeners_ = std::make_shared<std::vector<Listener>>();
        else if (listeners_.use_count() > 1)
            listeners_ = std::make_shared<std::vector<Listener>>(*listeners_);
        return *listeners_;
    }

    std::shared_ptr<std::vector<Listener>> listeners_;
};

} // namespace engine
