#pragma once

#include "engine/objects/fields.h"
#include "engine/objects/object.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class LayoutLoad;
struct Layout;
struct OpenField;
template <class T> struct FieldKind;

// A tree of objects that is kept asleep and cloned wherever one is wanted: a row of a list, a
// button, a whole pop-up. Most are layouts, named by their files.
class Template {
public:
    Template() = default;
    // The layout of that name. Throws FieldError when there is no such file.
    static Template named(std::string_view name);
    // Made in code. The object leaves the scene.
    static Template of(Object& prototype);

    explicit operator bool() const { return layout_ != nullptr; }
    const std::string& name() const;

    // A copy, awake when the call returns if its parent is active. What wasn't loaded yet is loaded
    // now; throws LayoutError if that fails, or if the layout leaves a required field to others.
    Object& create(Object* parent = nullptr) const;
    // The same, answering the copy's first component of that class.
    template <class T> T& create(Object* parent = nullptr) const {
        T* component = create(parent).template findInChildren<T>(Search::All);
        return component ? *component : (failMissing(className<T>()), *component);
    }

private:
    friend class LayoutBuilder;
    friend class LayoutLoad;
    const Object& prototype() const;
    // A copy as a part of another layout, which may still give required fields.
    Object& nest(Object& parent, std::vector<OpenField>& open) const;
    [[noreturn]] void failMissing(std::string_view component) const;

    std::shared_ptr<Layout> layout_;
};

template <> struct FieldKind<Template> {
    static Template read(const JsonValue& value, FieldReader& reader);
};

} // namespace engine
