/*
 * Builds, copies, moves and destroys the nodes of the object tree, and keeps activity and world
 * places in step with it. Changes of activity pass through followActivity, which gathers the
 * components concerned before it runs their hooks. Changes of place drop cached matrices through
 * placeChanged, and toWorld rebuilds them on demand. Destruction has two stages: destroy marks a
 * subtree gone and queues it in ObjectWorld, and beDestroyed later runs the last hooks.
 */
#include "engine/objects/object.h"

#include "engine/frame/task.h"
#include "engine/objects/copied_objects.h"
#include "engine/objects/object_world.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// fmod keeps the sign of its input, so negative angles need the extra turn: -90 becomes 270, and
// 725 becomes 5.
Vec3 withinOneTurn(Vec3 angles) {
    auto turn = [](float angle) {
        angle = std::fmod(angle, 360.0f);
        return angle < 0 ? angle + 360 : angle;
    };
    return {turn(angles.x), turn(angles.y), turn(angles.z)};
}

} // namespace

Object::Object(std::string name) : name_(std::move(name)), id_(++ObjectWorld::instance().lastId_) {}

Object& Object::create(std::string name, Object* parent) {
    Object& made = *new Object(std::move(name));
    made.parent_ = parent;
    (parent ? parent->children_ : ObjectWorld::instance().roots_).push_back(&made);
    // What is made under a destroyed parent is gone from birth and so never becomes active.
    if (parent && !parent->isAlive()) {
        made.markGone();
    }
    made.layer_ = parent ? parent->layer_ : 0;
    made.activeInTree_ = made.isAlive() && (!parent || parent->activeInTree_);
    return made;
}

Object& Object::clone(Object* parent) const {
    CopiedObjects copies;
    return clone(parent, copies);
}

Object& Object::clone(Object* parent, CopiedObjects& copies) const {
    // Ids only grow, so the last one given marks the border: at 40, the copies get 41 and up, and
    // copyBelow leaves them out. Fields follow in a second pass, when each copy exists that a
    // reference may have to lead to.
    Object& copy = copyBelow(parent, copies, ObjectWorld::instance().lastId_);
    copyFieldsTo(copies);
    copy.followActivity();
    return copy;
}

// Nothing is active, and nothing wakes, until every field is in its place. The copy may lie below
// the original: what is newer than the newest object isn't copied again.
Object& Object::copyBelow(Object* parent, CopiedObjects& copies, int newest) const {
    Object& copy = create(name_, parent);
    // create may have made it active already. Back at false, the followActivity call in clone sees
    // a change and wakes the tree.
    copy.activeInTree_ = false;
    copy.active_ = active_;
    if (layer_ != 0) {
        copy.layer_ = layer_;
    }
    copy.position_ = position_;
    copy.angles_ = angles_;
    copy.scale_ = scale_;
    copies.add(*this, copy);
    for (const Component* component : components_) {
        if (component->isAlive()) {
            copy.attach(component->class_->create(), *component->class_);
            // attach appends, so the last component is the one just made.
            copies.add(*component, *copy.components_.back());
        }
    }
    for (std::size_t i = 0; i < children_.size(); ++i) {
        if (children_[i]->isAlive() && children_[i]->id_ <= newest) {
            children_[i]->copyBelow(&copy, copies, newest);
        }
    }
    return copy;
}

void Object::copyFieldsTo(const CopiedObjects& copies) const {
    for (const Component* component : components_) {
        // Components that weren't copied, such as destroyed ones, have no entry and are skipped.
        if (Living* copy = copies.find(component)) {
            component->class_->copy(static_cast<const Component*>(copy), component, copies);
        }
    }
    for (const Object* child : children_) {
        child->copyFieldsTo(copies);
    }
}

const std::vector<Object*>& Object::roots() { return ObjectWorld::instance().roots_; }

void Object::setActive(bool active) {
    active_ = active;
    if (isAlive()) {
        followActivity();
    }
}

// First everything that became active wakes, then everything is enabled, so that an enable hook
// finds its neighbours awake. Any hook may change the tree again: each step asks for the present
// state.
void Object::followActivity() {
    bool active = active_ && isAlive() && (!parent_ || parent_->activeInTree_);
    // Under an inactive parent a new flag changes nothing yet. It counts once the parent becomes
    // active.
    if (active == activeInTree_) {
        return;
    }
    // The list is complete before any hook runs, as hooks may change children_ and components_.
    // Destroying a component in a hook only marks it, and its memory stays until
    // ObjectWorld::bury.
    std::vector<Component*> changed;
    markActive(active, changed);
    for (Component* component : changed) {
        if (active) {
            component->wake();
        } else if (!component->object_->activeInTree_) {
            detail::Routine::endAllOf(*component);
        }
    }
    for (Component* component : changed) {
        if (component->isAlive()) {
            component->followActivity();
        }
    }
}

// Lists parents before their children. A child whose own flag is off stays out with everything
// below it, because its state doesn't depend on this change.
void Object::markActive(bool active, std::vector<Component*>& changed) {
    activeInTree_ = active;
    changed.insert(changed.end(), components_.begin(), components_.end());
    for (Object* child : children_) {
        if (child->active_ && child->isAlive() && child->activeInTree_ != active) {
            child->markActive(active, changed);
        }
    }
}

void Object::destroy() {
    // A second call, or a call on something below a destroyed object, does nothing, so no object
    // is queued twice.
    if (isAlive()) {
        markDestroyed();
        ObjectWorld::instance().destroyed_.push_back(this);
    }
}

void Object::markDestroyed() {
    markGone();
    for (Component* component : components_) {
        component->markGone();
    }
    for (Object* child : children_) {
        child->markDestroyed();
    }
}

void Object::beDestroyed() {
    // Hooks may still add to a dying object; what they add never woke.
    std::vector<Object*> objects{this};
    // The list grows while it is walked, until it holds the whole subtree. All of it is marked as
    // leaving before the first hook runs, so that hooks can still find the parts of their tree.
    for (std::size_t i = 0; i < objects.size(); ++i) {
        objects[i]->activeInTree_ = false;
        objects[i]->leaving_ = true;
        const std::vector<Object*>& below = objects[i]->children_;
        objects.insert(objects.end(), below.begin(), below.end());
    }
    for (Object* object : objects) {
        // By index, because a hook may add components and move the storage.
        for (std::size_t i = 0; i < object->components_.size(); ++i) {
            object->components_[i]->beDestroyed();
        }
    }
    // If the parent is destroyed in the same frame, bury must not meet this object a second time
    // among its children.
    leaveParent();
}

// Afterwards the object is in no list, so the caller has to list it again or let it go.
void Object::leaveParent() {
    std::erase(parent_ ? parent_->children_ : ObjectWorld::instance().roots_, this);
    parent_ = nullptr;
}

void Object::keepThroughScenes() {
    kept_ = true;
    setParent(nullptr);
}

void Object::setParent(Object* parent, Keep keep) {
    // Moving an object below itself would close a ring, and walks up the tree would never end.
    if (!isAlive() || parent == parent_ || (parent && (parent == this || parent->isBelow(*this)))) {
        return;
    }
    // Taken before leaveParent, while the old parent still counts.
    Affine place = keep == Keep::WorldPlace ? toWorld() : Affine();
    leaveParent();
    parent_ = parent;
    (parent ? parent->children_ : ObjectWorld::instance().roots_).push_back(this);
    if (keep == Keep::WorldPlace) {
        if (parent) {
            // With a parent that is only shifted by (10, 0, 0), an object at (15, 0, 0) in the
            // world gets the local position (5, 0, 0).
            place = parent->toWorld().inverse() * place;
        }
        position_ = place.origin;
        scale_ = place.scale();
        setLocalRotation(place.angles());
    }
    // Needed for Keep::LocalPlace too: the local numbers stay, but the world place is now another.
    placeChanged();
    if (parent && !parent->isAlive()) { // it is in its last hooks, and takes this one along
        destroy();
        return;
    }
    // Comes before followActivity, so components that first wake through this move aren't told of
    // it.
    tellParentChanged();
    followActivity();
}

void Object::tellParentChanged() {
    for (std::size_t i = 0; i < components_.size(); ++i) {
        if (components_[i]->awake_) {
            components_[i]->call(&Component::onParentChanged);
        }
    }
    for (std::size_t i = 0; i < children_.size(); ++i) {
        children_[i]->tellParentChanged();
    }
}

// An object isn't below itself, which is why setParent tests for that separately.
bool Object::isBelow(const Object& other) const {
    const Object* above = parent_;
    while (above && above != &other) {
        above = above->parent_;
    }
    return above != nullptr;
}

Object* Object::findChild(std::string_view path) const {
    // For "a/b" this is "a", and the search goes on in that child with "b". Without a slash it is
    // the whole path. Only the first match is entered, even if a later sibling of the same name
    // has the rest.
    std::string_view first = path.substr(0, path.find('/'));
    for (Object* child : children_) {
        if ((child->isAlive() || leaving_) && child->name_ == first) {
            return first.size() == path.size() ? child
                                               : child->findChild(path.substr(first.size() + 1));
        }
    }
    return nullptr;
}

// Takes over ownership without waking anything, as copyBelow needs. The rising order_ later gives
// the component its place in the update lists.
void Object::attach(std::unique_ptr<Component> component, const ComponentClass& type) {
    Component& added = *component.release();
    added.object_ = this;
    added.keptObject_ = Held<Object>(this);
    added.class_ = &type;
    added.order_ = ++ObjectWorld::instance().created_;
    components_.push_back(&added);
    if (!isAlive()) {
        added.markGone();
    }
}

Component& Object::add(std::unique_ptr<Component> component, const ComponentClass& type) {
    Component& added = *component;
    attach(std::move(component), type);
    // In an inactive object the component waits for followActivity to wake it.
    if (activeInTree_) {
        added.wake();
        added.followActivity();
    }
    return added;
}

void Object::remove(Component& component) {
    if (component.isAlive()) {
        component.markGone();
        // It stays in components_ until bury, so a loop over them may remove what it visits.
        ObjectWorld::instance().removed_.push_back(&component);
    }
}

void Object::setLocalPosition(Vec3 position) {
    if (position != position_) {
        position_ = position;
        placeChanged();
    }
}

void Object::setLocalRotation(Vec3 angles) {
    // Reduced before the comparison, so that 370 after 10 counts as no change.
    angles = withinOneTurn(angles);
    if (angles != angles_) {
        angles_ = angles;
        placeChanged();
    }
}

void Object::setLocalScale(Vec3 scale) {
    if (scale != scale_) {
        scale_ = scale;
        placeChanged();
    }
}

Vec3 Object::worldRotation() const { return withinOneTurn(toWorld().angles()); }

void Object::setWorldPosition(Vec3 position) {
    setLocalPosition(parent_ ? parent_->pointToLocal(position) : position);
}

void Object::setWorldRotation(Vec3 angles) {
    if (!parent_) {
        setLocalRotation(angles);
        return;
    }
    // Only the parent's rotation is undone, without its place or scale. Under a parent turned by
    // 90 degrees, a wanted 120 about the same axis gives a local 30.
    Affine outer = Affine::make({}, parent_->worldRotation(), {1, 1, 1});
    setLocalRotation((outer.inverse() * Affine::make({}, angles, {1, 1, 1})).angles());
}

const Affine& Object::toWorld() const {
    if (!worldKnown_) {
        Affine local = Affine::make(position_, angles_, scale_);
        // Asking the parent makes its place known first, which is the rule that placeChanged
        // relies on.
        world_ = parent_ ? parent_->toWorld() * local : local;
        worldKnown_ = true;
    }
    return world_;
}

// An object's world place is only ever known when its parent's is, so the walk stops early.
void Object::placeChanged() {
    if (worldKnown_) {
        worldKnown_ = false;
        for (Object* child : children_) {
            child->placeChanged();
        }
    }
}

} // namespace engine
