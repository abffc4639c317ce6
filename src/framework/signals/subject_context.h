#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/values/delegate.h"
#include "framework/fwd.h"

#include <memory>
#include <vector>

namespace engine {
class ComponentClass;
}

// Who owns subscriptions. Each subscription to a subject names the context that it ends with, so
// nobody has to remember to unsubscribe:
//
//   RootSubjectContext    on a scene object: when that object is destroyed
//   ChildSubjectContext   below one: hands everything on to the root
//   ManualSubjectContext  when its owner says so, at the latest when it dies
//   GlobalSubjectContext  never

namespace framework {

class ISubjectContext {
public:
    virtual ~ISubjectContext() = default;
    // Whether it owns its subscriptions itself.
    virtual bool isRoot() const = 0;
    // Takes over one call that ends a subscription.
    virtual void registerSubscription(Delegate<> callback) = 0;
    virtual void unsubscribeAll() = 0;
};

class GlobalSubjectContext final : public ISubjectContext {
public:
    bool isRoot() const override { return true; }
    void registerSubscription(Delegate<>) override {}
    void unsubscribeAll() override {}
};

class ManualSubjectContext final : public ISubjectContext {
public:
    ManualSubjectContext() = default;
    ~ManualSubjectContext() override;
    ManualSubjectContext(const ManualSubjectContext&) = delete;
    ManualSubjectContext& operator=(const ManualSubjectContext&) = delete;

    bool isRoot() const override { return true; }
    void registerSubscription(Delegate<> callback) override { cb_.push_back(std::move(callback)); }
    // What is registered meanwhile waits for the next call. A failure ends the run.
    void unsubscribeAll() override;

private:
    std::vector<Delegate<>> cb_;
};

class ChildSubjectContext : public Component, public ISubjectContext {
public:
    static void describe(ComponentClass& c);

    bool isRoot() const override { return false; }
    void registerSubscription(Delegate<> callback) override;
    void unsubscribeAll() override;

    Ref<ChildSubjectContext> parent;

private:
    // Throws when the parents lead to no root.
    ChildSubjectContext& getTopMostContext();

    Ref<ChildSubjectContext> topContext_;
};

class RootSubjectContext final : public ChildSubjectContext {
public:
    bool isRoot() const override { return true; }
    void registerSubscription(Delegate<> callback) override {
        context_.registerSubscription(std::move(callback));
    }
    void unsubscribeAll() override { context_.unsubscribeAll(); }

private:
    void onDestroy() override { unsubscribeAll(); }

    ManualSubjectContext context_;
};

struct SubjectExtensions {
    // Cancelled when the context unsubscribes.
    static Cancellation getCancellationToken(ISubjectContext& context);
    // Released when the given context unsubscribes.
    static std::shared_ptr<ManualSubjectContext> createChildContext(ISubjectContext& context);
};

} // namespace framework
