#pragma once

#include "engine/values/ref.h"

#include <cstdint>

namespace engine {

class ComponentClass;
class Object;
class ObjectWorld;
namespace detail {
struct HostedRoutine;
class Routine;
} // namespace detail

// A behaviour of an object. Derived classes override the hooks that they need; nothing is spent on
// the others. A hook that fails is logged, and everything else goes on.
//
// A coroutine that is a member of a component ends silently with it: see engine/frame/task.h.
class Component : public Living {
public:
    ~Component() override;

    // Also answers when the component has gone, for whoever still holds it.
    Object& object() const { return *object_; }

    // The component's own switch. The hooks follow it together with the object's activity.
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    // Enabled, on an active object, and not destroyed.
    bool isRunning() const { return running_ && isAlive(); }

    const ComponentClass& componentClass() const { return *class_; }

protected:
    Component() = default;

private:
    // Once, inside the call that makes the component, or inside the first activation of its object:
    // before the creator can set anything, but with the values that a layout gives.
    virtual void onWake() {}
    // At each change of being enabled on an active object; the second also before destroying.
    virtual void onEnable() {}
    virtual void onDisable() {}
    // Its own switch was used, also while its object is inactive.
    virtual void onSwitched() {}
    // In the first frame after each enabling, parents first, right before onStart: widgets find
    // their place here.
    virtual void onSettle() {}
    // Once, before the first frame in which the component runs: sees what its creator has set.
    virtual void onStart() {}
    // Each frame. These two notice that they aren't overridden, and are then left out.
    virtual void onUpdate() { updates_ = false; }
    virtual void onLateUpdate() { lateUpdates_ = false; }
    // At the end of the frame in which it was destroyed, unless it never woke.
    virtual void onDestroy() {}
    // The object, or one above it, has got another parent.
    virtual void onParentChanged() {}
    virtual void onApplicationPause(bool /*paused*/) {}
    virtual void onApplicationFocus(bool /*focused*/) {}

    friend class Object;
    friend class ObjectWorld;
    friend class detail::Routine;

    void call(void (Component::*hook)());
    void call(void (Component::*hook)(bool), bool value);
    void wake();
    void followActivity();
    void beDestroyed();

    Object* object_ = nullptr;
    Held<Object> keptObject_;
    const ComponentClass* class_ = nullptr;
    detail::HostedRoutine* routines_ = nullptr;
    std::uint64_t order_ = 0;
    bool enabled_ = true;
    bool awake_ = false;
    bool running_ = false;
    bool unsettled_ = false;
    bool started_ = false;
    bool updates_ = true;
    bool lateUpdates_ = true;
};

} // namespace engine
