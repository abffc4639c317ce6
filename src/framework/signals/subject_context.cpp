/*
 * Collects the calls that end subscriptions and runs them when their context unsubscribes. A child
 * context keeps none itself: it climbs its parents to a root, remembers it and forwards there. The
 * extensions tie a cancellation or a further manual context to a given one by registering one more
 * such call.
 */
#include "framework/signals/subject_context.h"

#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"

#include <set>
#include <stdexcept>

namespace framework {

ManualSubjectContext::~ManualSubjectContext() {
    attempt([this] { unsubscribeAll(); });
}

void ManualSubjectContext::unsubscribeAll() {
    // The list is emptied before the first call, so a call that registers something doesn't
    // disturb this loop.
    for (const Delegate<>& unsubscribe : std::exchange(cb_, {})) {
        unsubscribe();
    }
}

void ChildSubjectContext::describe(ComponentClass& c) {
    c.optional("parent", &ChildSubjectContext::parent);
}

void ChildSubjectContext::registerSubscription(Delegate<> callback) {
    // The topmost context is a root with its own override, so this doesn't come back here.
    getTopMostContext().registerSubscription(std::move(callback));
}

// Ends everything registered at the root, also what came through other children.
void ChildSubjectContext::unsubscribeAll() { getTopMostContext().unsubscribeAll(); }

ChildSubjectContext& ChildSubjectContext::getTopMostContext() {
    if (topContext_) {
        return *topContext_;
    }
    std::set<const ChildSubjectContext*> visited;
    ChildSubjectContext* top = this;
    while (top->parent) {
        // With A below B and B below A, the second visit to A stops the climb.
        if (!visited.insert(top).second) {
            logError("ChildSubjectContext circular found: " + object().name());
            throw std::logic_error("ChildSubjectContext circular dependency");
        }
        top = top->parent.get();
    }
    if (!top->isRoot()) {
        throw std::logic_error("ChildSubjectContext parent context missing " +
                               top->object().name());
    }
    topContext_ = top;
    return *top;
}

Cancellation SubjectExtensions::getCancellationToken(ISubjectContext& context) {
    Cancellation cancellation;
    context.registerSubscription([cancellation] { cancellation.cancel(); });
    return cancellation;
}

std::shared_ptr<ManualSubjectContext>
SubjectExtensions::createChildContext(ISubjectContext& context) {
    auto child = std::make_shared<ManualSubjectContext>();
    context.registerSubscription(bind(child, &ManualSubjectContext::unsubscribeAll));
    return child;
}

} // namespace framework
