#pragma once

#include "engine/objects/affine.h"
#include "engine/objects/component.h"
#include "engine/objects/component_class.h"

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class Search { Active, All };
enum class Keep { WorldPlace, LocalPlace };

// A node of the one tree that everything in the game hangs on: a name, a place relative to its
// parent, an activity flag, and the components that make it something.
//
// The tree owns its objects. `destroy` takes effect for every Ref at once, while the memory and the
// hooks wait for the end of the frame, so an object may destroy itself inside its own hook and go
// on to the end of it.
class Object final : public Living {
public:
    // A new active object, last among its parent's children; at the top without a parent.
    static Object& create(std::string name, Object* parent = nullptr);
    static const std::vector<Object*>& roots();

    // A copy of this object and everything below it, with the values of all described fields.
    // References within the tree lead to the copies. It wakes inside this call.
    Object& clone(Object* parent = nullptr) const;
    Object& clone(Object* parent, CopiedObjects& copies) const; // tells what became what

    int id() const { return id_; }
    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    // A number from 0 to 31 by which cameras and touches choose what they see. New objects take that
    // of their parent; so do copies of objects that have none, which is 0.
    int layer() const { return layer_; }
    void setLayer(int layer) { layer_ = layer; }

    // Its own flag; false at once for what was destroyed, so that grids leave it out.
    bool isActive() const { return active_ && isAlive(); }
    bool isActiveInTree() const { return activeInTree_ && isAlive(); }
    void setActive(bool active);

    void destroy();
    // Moves to the top of the tree and stays there when scenes change. Only such objects receive
    // text messages.
    void keepThroughScenes();
    bool isKeptThroughScenes() const { return kept_; }

    Object* parent() const { return parent_; }
    // Destroyed children are still listed until the frame ends: a loop may destroy what it visits.
    const std::vector<Object*>& children() const { return children_; }
    void setParent(Object* parent, Keep keep = Keep::WorldPlace);
    bool isBelow(const Object& other) const;
    // The first living child of that name; with slashes, a child of a child.
    Object* findChild(std::string_view path) const;

    // Components. T may be any class or interface that components derive from. Searches in parents
    // and children begin with the object itself; children come in their order, depth first. Nobody
    // finds what was destroyed, but in its last hooks a closed tree still finds its own parts.
    template <std::derived_from<Component> T> T& add() {
        return static_cast<T&>(add(std::unique_ptr<Component>(new T()), ComponentClass::of<T>()));
    }
    Component& add(std::unique_ptr<Component> component, const ComponentClass& type);
    void remove(Component& component);
    template <class T> T* find() const;
    template <std::derived_from<Component> T> T& findOrAdd() {
        T* found = find<T>();
        return found ? *found : add<T>();
    }
    template <class T> T* findInParents() const;
    template <class T> T* findInChildren(Search search = Search::Active) const;
    template <class T> std::vector<T*> findAllInChildren(Search search = Search::Active) const;
    // The first in the whole tree.
    template <class T> static T* findAnywhere(Search search = Search::Active);
    const std::vector<Component*>& components() const { return components_; }

    // The place relative to the parent. Angles are in degrees and read back from 0 up to 360.
    Vec3 localPosition() const { return position_; }
    Vec3 localRotation() const { return angles_; }
    Vec3 localScale() const { return scale_; }
    void setLocalPosition(Vec3 position);
    void setLocalRotation(Vec3 angles);
    void setLocalScale(Vec3 scale);

    Vec3 worldPosition() const { return toWorld().origin; }
    Vec3 worldRotation() const;
    void setWorldPosition(Vec3 position);
    void setWorldRotation(Vec3 angles);
    // From this object's space to the world's.
    const Affine& toWorld() const;
    Vec3 pointToWorld(Vec3 point) const { return toWorld().point(point); }
    Vec3 pointToLocal(Vec3 point) const { return toWorld().inverse().point(point); }
    Vec3 directionToLocal(Vec3 direction) const { return toWorld().inverse().direction(direction); }

private:
    friend class Component;
    friend class ObjectWorld;

    explicit Object(std::string name);
    ~Object() override = default;

    template <class Visit> static bool visit(const Object& top, Search search, Visit&& seen);

    void attach(std::unique_ptr<Component> component, const ComponentClass& type);
    Object& copyBelow(Object* parent, CopiedObjects& copies, int newest) const;
    void copyFieldsTo(const CopiedObjects& copies) const;
    void followActivity();
    void markActive(bool active, std::vector<Component*>& changed);
    void markDestroyed();
    void leaveParent();
    void beDestroyed();
    void tellParentChanged();
    void placeChanged();

    std::string name_;
    int id_;
    int layer_ = 0;
    bool active_ = true;
    bool activeInTree_ = false;
    bool kept_ = false;
    bool unsettled_ = false;
    bool leaving_ = false; // in its last hooks
    mutable bool worldKnown_ = false;
    Object* parent_ = nullptr;
    std::vector<Object*> children_;
    std::vector<Component*> components_;
    Vec3 position_;
    Vec3 angles_;
    Vec3 scale_{1, 1, 1};
    mutable Affine world_;
};

template <class T> T* Object::find() const {
    for (Component* component : components_) {
        if (T* found = dynamic_cast<T*>(component); found && (component->isAlive() || leaving_)) {
            return found;
        }
    }
    return nullptr;
}

template <class T> T* Object::findInParents() const {
    for (const Object* object = this; object; object = object->parent_) {
        if (T* found = object->find<T>()) {
            return found;
        }
    }
    return nullptr;
}

// Calls `seen` for the living objects from `top` on until it answers true.
template <class Visit> bool Object::visit(const Object& top, Search search, Visit&& seen) {
    if (!(top.isAlive() || top.leaving_) || (search == Search::Active && !top.activeInTree_)) {
        return false;
    }
    if (seen(top)) {
        return true;
    }
    for (const Object* child : top.children_) {
        if ((child->isAlive() || top.leaving_) && visit(*child, search, seen)) {
            return true;
        }
    }
    return false;
}

template <class T> T* Object::findInChildren(Search search) const {
    T* found = nullptr;
    visit(*this, search,
          [&](const Object& object) { return (found = object.find<T>()) != nullptr; });
    return found;
}

template <class T> std::vector<T*> Object::findAllInChildren(Search search) const {
    std::vector<T*> found;
    visit(*this, search, [&](const Object& object) {
        for (Component* component : object.components_) {
            if (T* fits = dynamic_cast<T*>(component);
                fits && (component->isAlive() || object.leaving_)) {
                found.push_back(fits);
            }
        }
        return false;
    });
    return found;
}

template <class T> T* Object::findAnywhere(Search search) {
    for (const Object* root : roots()) {
        if (T* found = root->isAlive() ? root->findInChildren<T>(search) : nullptr) {
            return found;
        }
    }
    return nullptr;
}

} // namespace engine
