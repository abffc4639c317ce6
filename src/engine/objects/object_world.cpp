/*
 * Drives components through their lives: start settles and starts them, update and lateUpdate call
 * the running ones in the order they were attached, and bury runs the last hooks before it lets
 * memory go. Hooks may lengthen the queues during a walk, so those loops go by index. destroyAll
 * empties the shelf and then the tree.
 */
#include "engine/objects/object_world.h"

#include "engine/frame/task.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

ProcessValue<ObjectWorld> world;

} // namespace

ObjectWorld& ObjectWorld::instance() { return *world; }

Object& ObjectWorld::shelf() {
    if (!shelf_) {
        // Made without create, so it isn't among the roots and searches from there don't find it.
        // With its flag off, what lies below it stays inactive.
        shelf_ = new Object("templates");
        shelf_->active_ = false;
    }
    return *shelf_;
}

void ObjectWorld::start() {
    for (std::size_t i = 0; i < unsettled_.size(); ++i) {
        startObject(*unsettled_[i]);
    }
    unsettled_.clear();
}

void ObjectWorld::startObject(Object& object) {
    // Objects above start first, even if they come later in the queue. Their own turn then finds
    // nothing left to do.
    if (object.parent_) {
        startObject(*object.parent_);
    }
    if (!object.unsettled_) {
        return;
    }
    // Cleared before the hooks, so that a hook's additions can queue the object again.
    object.unsettled_ = false;
    // Hooks may add components. Those queue the object again and wait for that turn.
    std::size_t count = object.components_.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component& component = *object.components_[i];
        if (component.unsettled_ && component.isRunning()) {
            component.unsettled_ = false;
            component.call(&Component::onSettle);
        }
    }
    // A second pass, so that the object's components have settled before the first of them starts.
    // One that isn't running keeps its flags and is left for later.
    for (std::size_t i = 0; i < count; ++i) {
        Component& component = *object.components_[i];
        if (component.started_ || component.unsettled_ || !component.isRunning()) {
            continue;
        }
        component.started_ = true;
        for (std::vector<Component*>* list : {&updating_, &lateUpdating_}) {
            auto newer = [&](const Component* other) { return other->order_ < component.order_; };
            // Keeps the list sorted by order_: between 3, 7 and 12, a component with 9 goes in
            // before 12, however late it starts.
            list->insert(std::partition_point(list->begin(), list->end(), newer), &component);
        }
        component.call(&Component::onStart);
    }
}

void ObjectWorld::update() { callEach(updating_, &Component::onUpdate, &Component::updates_); }

void ObjectWorld::lateUpdate() {
    callEach(lateUpdating_, &Component::onLateUpdate, &Component::lateUpdates_);
}

// Those that turn out not to have the hook leave the list.
void ObjectWorld::callEach(std::vector<Component*>& list, void (Component::*hook)(),
                           bool Component::*hasHook) {
    bool idle = false;
    for (std::size_t i = 0; i < list.size(); ++i) {
        Component& component = *list[i];
        if (component.isRunning()) {
            component.call(hook);
            idle |= !(component.*hasHook);
        }
    }
    if (idle) {
        // Erased after the walk, because erasing during it would shift the list and skip a
        // neighbour.
        std::erase_if(list, [=](const Component* component) { return !(component->*hasHook); });
    }
}

void ObjectWorld::bury() {
    if (destroyed_.empty() && removed_.empty()) {
        return;
    }
    // All hooks run before any memory goes: they may look at one another, and destroy still more.
    std::vector<Component*> components;
    std::vector<Object*> objects;
    std::size_t nextComponent = 0;
    // Both queues are checked again after each step, so what a hook destroys or removes is still
    // handled in this call. Removed components go before the next object.
    for (std::size_t next = 0; next < destroyed_.size() || nextComponent < removed_.size();) {
        if (nextComponent < removed_.size()) {
            Component* component = removed_[nextComponent++];
            component->beDestroyed();
            // Otherwise its object, if destroyed as well, would run its last hooks again and list
            // it twice.
            std::erase(component->object_->components_, component);
            components.push_back(component);
        } else {
            objects.push_back(destroyed_[next++]);
            objects.back()->beDestroyed();
        }
    }
    destroyed_.clear();
    removed_.clear();
    // Walks down the trees as the list grows, which also collects children that the last hooks
    // added. Links are cut so that none leads to an object already let go.
    for (std::size_t i = 0; i < objects.size(); ++i) {
        Object& object = *objects[i];
        object.parent_ = nullptr;
        components.insert(components.end(), object.components_.begin(), object.components_.end());
        object.components_.clear();
        std::vector<Object*> children = std::move(object.children_);
        object.children_.clear();
        objects.insert(objects.end(), children.begin(), children.end());
    }
    auto gone = [](const auto* some) { return !some->isAlive(); };
    // This asks the components and objects themselves, so it must come before they retire.
    std::erase_if(unsettled_, gone);
    std::erase_if(updating_, gone);
    std::erase_if(lateUpdating_, gone);
    for (Component* component : components) {
        component->retire();
    }
    for (Object* object : objects) {
        object->retire();
    }
}

void ObjectWorld::pause(bool paused) { tellAll(&Component::onApplicationPause, paused); }

void ObjectWorld::focus(bool focused) { tellAll(&Component::onApplicationFocus, focused); }

void ObjectWorld::tellAll(void (Component::*hook)(bool), bool value) {
    // A copy, since hooks may add or move roots. Objects destroyed meanwhile keep their memory
    // until bury.
    for (Object* root : std::vector<Object*>(roots_)) {
        for (Component* component : root->findAllInChildren<Component>()) {
            if (component->isRunning()) {
                component->call(hook, value);
            }
        }
    }
}

void ObjectWorld::destroyAll() {
    if (shelf_) {
        // The shelf isn't among the roots and needs its own step. The pointer is cleared first, so
        // that no hook is handed the dying shelf.
        std::exchange(shelf_, nullptr)->destroy();
        bury();
    }
    // Last hooks may create new roots, so this repeats until none are left.
    while (!roots_.empty()) {
        for (Object* root : std::vector<Object*>(roots_)) {
            root->destroy();
        }
        bury();
    }
}

} // namespace engine
