#pragma once

#include "engine/objects/component_class.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object_world.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/json.h"

#include <fmt/format.h>

#include <optional>

// A layout for each registered component, by its name: with those that it needs beside it, and with a
// value for each field that takes one of the samples. What needs others isn't among them.
inline engine::OrderedMap<std::string, std::string> writeLoneComponents() {
    using namespace engine;
    // Texts, templates, sounds and the object itself; then all other sorts of values.
    constexpr std::string_view samples[] = {R"(".")", R"("click")", "1",  "true", R"("ffffff")",
                                            "[0, 1]", "[]",         "{}", "null"};
    struct Nearby final : FieldReader {
        explicit Nearby(Object& object) : object(object) {}
        Object& findObject(std::string_view) override { return object; }
        Object& object;
    };
    // "Name": { fields }; nothing when a required one takes no sample, or the component still misses
    // something.
    auto write = [&](const ComponentClass& type) -> std::optional<std::string> {
        Object& object = Object::create("scratch", &ObjectWorld::instance().shelf());
        for (const ComponentClass* beside : type.neededClasses()) {
            object.add(beside->create(), *beside);
        }
        Component& component = object.add(type.create(), type);
        Nearby reader(object);
        std::string fields;
        for (const std::string& name : type.names()) {
            for (std::string_view sample : samples) {
                std::string field = fmt::format("\"{}\": {}", name, sample);
                if (type.read(&component, parseJson("{" + field + "}"), reader).empty()) {
                    fields += (fields.empty() ? "" : ", ") + field;
                    break;
                }
            }
        }
        bool isComplete = type.missingIn(parseJson("{" + fields + "}")).empty() &&
                          type.findFaults(component).empty();
        object.destroy();
        return isComplete ? std::optional(fmt::format("\"{}\": {{ {} }}", type.name(), fields))
                          : std::nullopt;
    };
    OrderedMap<std::string, std::string> layouts{{"click", "{}"}};
    platform().resources->replace("layouts/click.json", "{}");
    for (const ComponentClass* type : componentClasses()) {
        std::optional<std::string> components = write(*type);
        for (const ComponentClass* beside : type->neededClasses()) {
            std::optional<std::string> needed = write(*beside);
            components =
                components && needed ? std::optional(*components + ", " + *needed) : std::nullopt;
        }
        if (components) {
            layouts.set(fmt::format("Lone{}", type->name()), "{ " + *components + " }");
        }
    }
    platform().resources = std::make_shared<Resources>("resources");
    for (const auto& [name, layout] : layouts) {
        platform().resources->replace(fmt::format("layouts/{}.json", name), layout);
    }
    return layouts;
}
