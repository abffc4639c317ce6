#pragma once

#include "engine/objects/fields.h"
#include "engine/objects/object.h"
#include "engine/values/event.h"

#include <string>
#include <utility>
#include <vector>

namespace engine {

namespace detail {

struct NamedOperation {
    Object& receiver;
    std::string name;
};
// From "object.operation", or a list of such texts.
std::vector<NamedOperation> readOperations(const JsonValue& value, FieldReader& reader);
[[noreturn]] void failNoOperation(const NamedOperation& wanted);

} // namespace detail

// An event that layouts can bind to operations of components, and of which clones keep these
// bindings:
//
//     "GGButton": { "onClick": "frame.hide" }
//
// Listeners added at run time belong to this one event and aren't copied.
template <class... Args> class LayoutEvent : public Event<Args...> {
public:
    void bindTo(Component& receiver, const OperationWith<std::decay_t<Args>...>& operation) {
        typename Event<Args...>::Listener listener = [call = operation.on(receiver)](Args... args) {
            call(args...);
        };
        this->AddListener(listener);
        bindings_.push_back({&receiver, &operation, std::move(listener)});
    }

    // A layout that binds the event of its template anew replaces what the template said.
    void readBindings(const JsonValue& value, FieldReader& reader) {
        for (const Binding& binding : std::exchange(bindings_, {})) {
            this->RemoveListener(binding.listener);
        }
        for (const detail::NamedOperation& wanted : detail::readOperations(value, reader)) {
            const OperationWith<std::decay_t<Args>...>* operation = nullptr;
            for (Component* component : wanted.receiver.components()) {
                operation =
                    component->componentClass().findOperation<std::decay_t<Args>...>(wanted.name);
                if (operation) {
                    bindTo(*component, *operation);
                    break;
                }
            }
            if (!operation) {
                detail::failNoOperation(wanted);
            }
        }
    }
    void copyBindings(const LayoutEvent& from, const CopiedObjects& copies) {
        for (const Binding& binding : from.bindings_) {
            Living* copy = copyOf(binding.receiver.get(), copies);
            if (Component* receiver =
                    copy ? static_cast<Component*>(copy) : binding.receiver.get()) {
                bindTo(*receiver, *binding.operation);
            }
        }
    }

private:
    struct Binding {
        Ref<Component> receiver;
        const OperationWith<std::decay_t<Args>...>* operation;
        typename Event<Args...>::Listener listener;
    };
    std::vector<Binding> bindings_;
};

} // namespace engine
