/*
 * Turns the JSON of one layout into objects in two passes. The first walks the nodes, makes or
 * copies objects, adds components and notes in given_ which JSON belongs to which component. The
 * second reads the fields, when references can find objects anywhere in the tree. Faults in nodes
 * are collected with their place, so that one build can show several; required fields without a
 * value go to open instead. A builder serves one build(), and the JSON must outlive that call, as
 * given_ points into it.
 */
#include "engine/scenes/layout_builder.h"

#include "engine/objects/field_kinds.h"

#include <fmt/format.h>

#include <algorithm>

namespace engine {

namespace {

bool isComponentKey(const std::string& key) {
    return !key.empty() && key[0] >= 'A' && key[0] <= 'Z';
}

// Compares from the end: for "row/icon" the object must be called "icon" and its parent "row". The
// climb isn't bounded by the scope of a search, so parents above it count, too.
bool matches(const Object& object, std::string_view path) {
    const Object* at = &object;
    while (true) {
        std::size_t slash = path.rfind('/');
        if (!at || at->name() != path.substr(slash == path.npos ? 0 : slash + 1)) {
            return false;
        }
        if (slash == path.npos) {
            return true;
        }
        path = path.substr(0, slash);
        at = at->parent();
    }
}

// The objects of that name that lie least deep below the scope.
std::vector<Object*> nearestBelow(Object& scope, std::string_view path) {
    std::vector<Object*> found;
    // Goes down level by level, the scope itself first, and stops after the first level with a
    // match. That level is finished, so the caller can tell when a name is ambiguous.
    for (std::vector<Object*> level{&scope}; found.empty() && !level.empty();) {
        std::vector<Object*> below;
        for (Object* object : level) {
            if (matches(*object, path)) {
                found.push_back(object);
            }
            below.insert(below.end(), object->children().begin(), object->children().end());
        }
        level = std::move(below);
    }
    return found;
}

} // namespace

void LayoutBuilder::report(const std::string& where, const std::string& fault) {
    faults.push_back(fmt::format("{}: {}: {}", file_, where, fault));
}

Object& LayoutBuilder::build(const std::string& name, const JsonValue& root, Object& parent) {
    static const JsonMap nothing;
    const JsonValue::Map* node = root.as<JsonValue::Map>();
    if (!node) {
        // An empty root is built even so, because the caller gets a reference and destroys the
        // object when there are faults.
        report(name, "must be a map");
    }
    const JsonMap& map = node ? **node : nothing;
    root_ = &makeNode(map, parent, name);
    // Done after makeNode(), which may have named the root after its template or a component.
    if (!map.contains("name")) {
        root_->setName(name);
    }
    // These wait until the tree is whole: a button may refer to an object that stands after it in
    // the list.
    for (const Given& given : given_) {
        readFields(given);
    }
    return *root_;
}

void LayoutBuilder::readFields(const Given& given) {
    current_ = &given.component->object();
    const ComponentClass& type = given.component->componentClass();
    for (const std::string& fault : type.read(given.component, *given.fields, *this)) {
        report(given.where, fault);
    }
    std::vector<std::string> missing = type.missingIn(*given.fields);
    if (given.isNew) {
        for (const std::string& name : missing) {
            leaveOpen(*given.component, name, given.where);
        }
    } else {
        // For a copied component, missing may name fields that the template has set, as it is
        // judged by this node's JSON alone. So nothing is added here, and entries are only struck
        // out: if the template left "sprite" open and this node gives it, that entry goes.
        std::erase_if(open, [&](const OpenField& field) {
            return field.component == given.component &&
                   std::find(missing.begin(), missing.end(), field.name) == missing.end();
        });
    }
}

void LayoutBuilder::leaveOpen(const Component& component, const std::string& field,
                              const std::string& where) {
    open.push_back(
        {&component, field, fmt::format("{}: {}: {}: must be given", file_, where, field)});
}

Object& LayoutBuilder::makeNode(const JsonMap& node, Object& parent, const std::string& where) {
    Object* object = nullptr;
    bool copied = false;
    if (auto nested = node.find("template"); nested != node.end()) {
        try {
            std::vector<OpenField> left;
            object = &Template::named(detail::readText(nested->second)).nest(parent, left);
            copied = true;
            for (const OpenField& field : left) {
                std::string below = &field.component->object() == object
                                        ? ""
                                        : "/" + field.component->object().name();
                leaveOpen(*field.component, field.name,
                          fmt::format("{}{}: {}", where, below,
                                      field.component->componentClass().name()));
            }
        } catch (const std::exception& fault) {
            // Catches more than FieldError, because nest() may have to load the layout and throw
            // LayoutError. The node goes on as a plain object, so its other faults are found as
            // well.
            report(where, fmt::format("template: {}", fault.what()));
        }
    }
    if (!object) {
        object = &Object::create("", &parent);
    }
    fillNode(node, *object, where, copied);
    return *object;
}

void LayoutBuilder::fillNode(const JsonMap& node, Object& object, const std::string& where,
                             bool copied) {
    for (const auto& [key, value] : node) {
        // A fault ends the work on its own key; the other keys are still read.
        try {
            if (isComponentKey(key)) {
                addComponents(key, value, object, where, copied);
                // A nameless object takes the name of its component, but a "name" key wins,
                // whichever of the two comes first.
                object.setName(object.name().empty() ? key : object.name());
            } else if (key == "inside" && copied) {
                // In a node that is no copy, "inside" ends up in placeNode(), which refuses it.
                // Passing true below makes the changes apply to the template's components instead
                // of adding new ones.
                for (const auto& [path, changes] : detail::readMap(value)) {
                    std::vector<Object*> found = nearestBelow(object, path);
                    if (found.size() != 1) {
                        throw FieldError(
                            fmt::format("{} objects are named \"{}\"", found.size(), path));
                    }
                    fillNode(detail::readMap(changes), *found[0], where + "/" + path, true);
                }
            } else if (key == "children") {
                int index = 0;
                for (const JsonValue& child : detail::readList(value)) {
                    const JsonMap& map = detail::readMap(child);
                    auto name = map.find("name");
                    const std::string* text =
                        name == map.end() ? nullptr : name->second.as<std::string>();
                    // The place is for messages: a child without a name is shown by its index, as
                    // in "Menu/2" for the third.
                    makeNode(map, object, where + "/" + (text ? *text : std::to_string(index)));
                    ++index;
                }
            } else if (key != "template") {
                placeNode(key, value, object);
            }
        } catch (const FieldError& fault) {
            report(where, key + ": " + fault.what());
        }
    }
}

void LayoutBuilder::placeNode(const std::string& key, const JsonValue& value, Object& object) {
    auto read = [&](auto initial) {
        readField(initial, value, *this);
        return initial;
    };
    bool isList = value.as<JsonValue::List>() != nullptr;
    if (key == "name") {
        object.setName(read(std::string()));
    } else if (key == "active") {
        object.setActive(read(true));
    } else if (key == "layer") {
        object.setLayer(read(0));
    } else if (key == "position") {
        object.setLocalPosition(read(Vec3()));
    } else if (key == "rotation") {
        // A single number turns about z: 90 becomes (0, 0, 90).
        object.setLocalRotation(isList ? read(Vec3()) : Vec3(0, 0, read(0.0f)));
    } else if (key == "scale") {
        Vec3 scale = isList ? read(Vec3()) : Vec3(1, 1, 0) * read(1.0f);
        // A z of 0 becomes 1, so a single 2 gives (2, 2, 0) and then (2, 2, 1).
        object.setLocalScale({scale.x, scale.y, scale.z == 0 ? 1 : scale.z});
    } else {
        throw FieldError("an object has nothing of this name");
    }
}

void LayoutBuilder::addComponents(const std::string& type, const JsonValue& given, Object& object,
                                  const std::string& where, bool copied) {
    const ComponentClass* known = findComponentClass(type);
    if (!known) {
        throw FieldError("there is no such component");
    }
    // Given components are paired in order with the copy's own of the same class: if the template
    // has one Sprite and the node lists two, the first changes it and the second is added. They
    // are collected before add() runs, because that lengthens the object's list.
    std::vector<Component*> present;
    for (Component* component : object.components()) {
        if (copied && &component->componentClass() == known) {
            present.push_back(component);
        }
    }
    std::size_t index = 0;
    auto add = [&](const JsonValue& fields) {
        bool changes = index < present.size();
        Component& component = changes ? *present[index] : object.add(known->create(), *known);
        given_.push_back({&component, &fields, where + ": " + type, !changes});
        ++index;
    };
    if (const JsonValue::List* several = given.as<JsonValue::List>()) {
        for (const JsonValue& fields : **several) {
            add(fields);
        }
    } else {
        add(given);
    }
}

Object& LayoutBuilder::findObject(std::string_view path) {
    if (path == ".") {
        return *current_;
    }
    // For the root, ".." is searched for like a name, so a field can't reach above the layout.
    if (path == ".." && current_ != root_) {
        return *current_->parent();
    }
    // The nearest scope with a match decides. Several at the same depth throw rather than send the
    // search further up. The root is the last scope, which keeps other prototypes on the shelf out
    // of sight.
    for (Object* scope = current_;; scope = scope->parent()) {
        std::vector<Object*> found = nearestBelow(*scope, path);
        if (found.size() > 1) {
            throw FieldError(fmt::format("{} objects are named \"{}\"", found.size(), path));
        }
        if (!found.empty()) {
            return *found[0];
        }
        if (scope == root_) {
            throw FieldError(fmt::format("there is no object \"{}\"", path));
        }
    }
}

// Looks in the places where fillNode() makes or changes nodes, so a new key that holds nodes must
// be added in both. A template left out here would be loaded by nest() in the middle of the build.
// Names may repeat, and JSON of the wrong shape is passed over.
std::vector<std::string> LayoutBuilder::nestedTemplates(const JsonValue& root) {
    std::vector<std::string> names;
    const JsonValue::Map* node = root.as<JsonValue::Map>();
    if (!node) {
        return names;
    }
    auto add = [&](const JsonValue& below) {
        std::vector<std::string> more = nestedTemplates(below);
        names.insert(names.end(), more.begin(), more.end());
    };
    for (const auto& [key, value] : **node) {
        if (const std::string* name = value.as<std::string>(); name && key == "template") {
            names.push_back(*name);
        } else if (const JsonValue::List* children = value.as<JsonValue::List>();
                   children && key == "children") {
            for (const JsonValue& child : **children) {
                add(child);
            }
        } else if (const JsonValue::Map* inside = value.as<JsonValue::Map>();
                   inside && key == "inside") {
            for (const auto& [path, changes] : **inside) {
                add(changes);
            }
        }
    }
    return names;
}

} // namespace engine
