#include "engine/objects/component_class.h"

#include "engine/objects/field_kinds.h"

#include <map>
#include <stdexcept>

namespace engine {

namespace {

std::map<std::string_view, const ComponentClass*>& registered() {
    static std::map<std::string_view, const ComponentClass*> classes;
    return classes;
}

} // namespace

void ComponentClass::addCommonFields() {
    optional("enabled", &Component::enabled, &Component::setEnabled);
}

std::vector<std::string> ComponentClass::findFaults(const Component& component) const {
    std::vector<std::string> faults;
    for (const auto& check : checks_) {
        std::vector<std::string> found = check(component);
        faults.insert(faults.end(), found.begin(), found.end());
    }
    return faults;
}

void registerComponent(const ComponentClass& type) {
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
