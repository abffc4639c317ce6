/*
 * Keeps what is known of each component class, and the table that finds a class by its name. A
 * ComponentClass fills itself while it is constructed, by letting the class describe its fields,
 * operations and checks; registerComponent() then makes it known by name. The table holds plain
 * pointers, so a registered class must live as long as lookups go on, as the statics in
 * ComponentClass::of() do.
 */
#include "engine/objects/component_class.h"

#include "engine/objects/field_kinds.h"

#include <map>
#include <stdexcept>

namespace engine {

namespace {

std::map<std::string_view, const ComponentClass*>& registered() {
    // Made at the first call, so it is ready even for a registration that runs during static
    // initialisation.
    static std::map<std::string_view, const ComponentClass*> classes;
    return classes;
}

} // namespace

Operation::Operation(std::string name) : name(std::move(name)) {}
Operation::~Operation() = default;

ComponentClass::ComponentClass(std::string_view name, Create create,
                               void (*describe)(ComponentClass&))
    : name_(name), create_(create) {
    // Comes before describe, so it is the first field of each class and the first to be copied.
    optional("enabled", &Component::enabled, &Component::setEnabled);
    describe(*this);
}
ComponentClass::~ComponentClass() = default;

void ComponentClass::add(std::unique_ptr<Operation> operation) {
    operations_.push_back(std::move(operation));
}

void ComponentClass::add(Check check) { checks_.push_back(std::move(check)); }

std::vector<std::string> ComponentClass::findFaults(const Component& component) const {
    std::vector<std::string> faults;
    for (const Check& check : checks_) {
        std::vector<std::string> found = check(component);
        faults.insert(faults.end(), found.begin(), found.end());
    }
    return faults;
}

void registerComponent(const ComponentClass& type) {
    // emplace leaves an existing entry alone and returns it. Registering the same class again
    // therefore passes, while another class under a taken name throws.
    if (registered().emplace(type.name(), &type).first->second != &type) {
        throw std::logic_error("there are two component classes named " + std::string(type.name()));
    }
}

const ComponentClass* findComponentClass(std::string_view name) {
    auto found = registered().find(name);
    return found == registered().end() ? nullptr : found->second;
}

std::vector<const ComponentClass*> componentClasses() {
    std::vector<const ComponentClass*> all;
    for (const auto& [name, type] : registered()) {
        all.push_back(type);
    }
    return all;
}

} // namespace engine
