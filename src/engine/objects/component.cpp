/*
 * Moves a component through its life by turning changes of its flags into hook calls. wake() comes
 * first, followActivity() then compares whether the component should run with whether it does, and
 * beDestroyed() takes both back in reverse order. The flags are set before the hook is called, so
 * a hook that leads back here finds the new state and isn't called twice.
 */
#include "engine/objects/component.h"

#include "engine/frame/task.h"
#include "engine/objects/object_world.h"
#include "engine/values/log.h"

namespace engine {

Component::~Component() = default;

void Component::setEnabled(bool enabled) {
    bool changes = enabled != std::exchange(enabled_, enabled);
    if (isAlive() && object_) {
        followActivity();
        if (changes && awake_) {
            call(&Component::onSwitched);
        }
    }
}

void Component::call(void (Component::*hook)()) {
    attempt([&] { (this->*hook)(); });
}

void Component::call(void (Component::*hook)(bool), bool value) {
    attempt([&] { (this->*hook)(value); });
}

void Component::wake() {
    if (!awake_ && isAlive() && object_->activeInTree_) {
        awake_ = true;
        call(&Component::onWake);
    }
}

void Component::followActivity() {
    bool runs = awake_ && enabled_ && object_->activeInTree_;
    if (runs == running_) {
        return;
    }
    running_ = runs;
    if (!runs) {
        call(&Component::onDisable);
        return;
    }
    // The object enters the world's list once, however many of its components get enabled, and is
    // already there when onEnable runs.
    unsettled_ = true;
    if (!object_->unsettled_) {
        object_->unsettled_ = true;
        ObjectWorld::instance().unsettled_.push_back(object_);
    }
    call(&Component::onEnable);
}

// The routines end before the hook, which may start one that ends at its first wait.
void Component::beDestroyed() {
    detail::Routine::endAllOf(*this);
    if (running_) {
        running_ = false;
        call(&Component::onDisable);
    }
    if (std::exchange(awake_, false)) {
        call(&Component::onDestroy);
    }
}

} // namespace engine
