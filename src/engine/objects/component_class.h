#pragma once

#include "engine/objects/component.h"
#include "engine/objects/fields.h"
#include "engine/values/delegate.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// The name of a class without its namespaces, as layouts write it.
template <class T> consteval std::string_view className() {
    std::string_view text =
        __PRETTY_FUNCTION__; // "... [with T = ns::Name; ...]" or "... [T = ns::Name]"
    text = text.substr(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
}

// An operation of a component that can be called by its name: by the events of a layout and by text
// messages from other threads.
class Operation {
public:
    virtual ~Operation();
    const std::string name;

protected:
    explicit Operation(std::string name);
};

template <class... Args> class OperationWith : public Operation {
public:
    using Operation::Operation;
    virtual Delegate<Args...> on(Component& receiver) const = 0;
};

// What the engine knows of a component class: the fields that layouts give and clones keep, and the
// operations that can be called by name. The class tells it in a static member, defined in its .cpp
// file with engine/objects/field_kinds.h:
//
//     void CloseButton::describe(ComponentClass& c) {
//         c.required("popUp", &CloseButton::popUp);
//         c.operation("onClick", &CloseButton::onClick);
//     }
//
// A derived class that has more to say calls its base's `describe` first.
class ComponentClass : public FieldList {
public:
    template <class T> static const ComponentClass& of() {
        static const ComponentClass known(
            className<T>(), [] { return std::unique_ptr<Component>(new T()); },
            [](ComponentClass& c) {
                if constexpr (requires { T::describe(c); }) {
                    T::describe(c);
                }
            });
        return known;
    }
    ~ComponentClass();

    std::string_view name() const { return name_; }
    std::unique_ptr<Component> create() const { return create_(); }

    template <class C, class... Args> void operation(std::string name, void (C::*method)(Args...)) {
        struct Made final : OperationWith<std::decay_t<Args>...> {
            Made(std::string name, void (C::*method)(Args...))
                : OperationWith<std::decay_t<Args>...>(std::move(name)), method(method) {}
            Delegate<std::decay_t<Args>...> on(Component& receiver) const override {
                return [bound = bind(static_cast<C*>(&receiver), method)](
                           std::decay_t<Args>... args) { bound(args...); };
            }
            void (C::*method)(Args...);
        };
        add(std::make_unique<Made>(std::move(name), method));
    }
    // The component can't do without one of that class on the same object.
    template <class T> void needs();
    const std::vector<const ComponentClass*>& neededClasses() const { return needed_; }
    // Faults that only the class itself can find in what a layout made of it, before it wakes. With
    // any, or without a needed component, the layout doesn't load.
    template <class C> void check(std::vector<std::string> (C::*faults)() const) {
        add([faults](const Component& component) {
            return (static_cast<const C&>(component).*faults)();
        });
    }
    std::vector<std::string> findFaults(const Component& component) const;

    // The operation of that name which takes exactly these arguments, or nullptr.
    template <class... Args>
    const OperationWith<Args...>* findOperation(std::string_view name) const {
        for (const std::unique_ptr<Operation>& known : operations_) {
            if (auto* fits = dynamic_cast<const OperationWith<Args...>*>(known.get());
                fits && known->name == name) {
                return fits;
            }
        }
        return nullptr;
    }

private:
    using Create = std::unique_ptr<Component> (*)();
    using Check = std::function<std::vector<std::string>(const Component&)>;

    ComponentClass(std::string_view name, Create create, void (*describe)(ComponentClass&));
    void add(std::unique_ptr<Operation> operation);
    void add(Check check);

    std::string_view name_;
    Create create_;
    std::vector<std::unique_ptr<Operation>> operations_;
    std::vector<const ComponentClass*> needed_;
    std::vector<Check> checks_;
};

// Makes component classes known to layouts by their names. Each module has one visible list:
//     registerComponents<Panel, Sprite, Label>();
void registerComponent(const ComponentClass& type);
const ComponentClass* findComponentClass(std::string_view name);
std::vector<const ComponentClass*> componentClasses();
template <class... T> void registerComponents() {
    (registerComponent(ComponentClass::of<T>()), ...);
}

} // namespace engine
