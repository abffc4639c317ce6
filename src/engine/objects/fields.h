#pragma once

#include "engine/values/ref.h"

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Component;
class CopiedObjects;
class JsonValue;
class Object;

// What is wrong with a value in a layout, in words for its author.
class FieldError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
    FieldError(std::string_view where, const std::string& fault);
};

// Who reads a field's value from a layout. Kinds of values use it to look around.
class FieldReader {
public:
    virtual ~FieldReader() = default;
    // The object that a layout names; throws FieldError when there is none or more than one.
    virtual Object& findObject(std::string_view path) = 0;
};

// What stands for an object or component in the copied tree, or nullptr.
Living* copyOf(const Living* original, const CopiedObjects& copies);

// Whose field it is: a component, or a record inside one.
class FieldOwner {
public:
    FieldOwner(const Component* component) : component_(const_cast<Component*>(component)) {}
    FieldOwner(const void* record) : record_(const_cast<void*>(record)) {}
    // As the class that has the member. A component may have it from a base that is none itself.
    template <class Class> Class& as() const;

private:
    Component* component_ = nullptr;
    void* record_ = nullptr;
};

// One value of a component, or of a record inside it, that layouts give and clones keep.
class Field {
public:
    Field(std::string name, bool required);
    virtual ~Field();
    virtual void read(FieldOwner owner, const JsonValue& value, FieldReader& reader) const = 0;
    virtual void copy(FieldOwner to, FieldOwner from, const CopiedObjects& copies) const = 0;

    const std::string name;
    const bool required;
};

// The fields of a class, each named once:
//
//     void Toast::describe(ComponentClass& c) {
//         c.required("label", &Toast::label);
//         c.optional("text", &Toast::text, &Toast::setText);
//     }
//
// This list drives loading, cloning and checking. The file that has it includes field_kinds.h.
class FieldList {
public:
    explicit FieldList(void (*describe)(FieldList&));
    FieldList(const FieldList&) = delete;
    FieldList& operator=(const FieldList&) = delete;
    ~FieldList();

    template <class Owner, class Value> void required(std::string name, Value Owner::*member) {
        add(std::move(name), true, member);
    }
    template <class Owner, class Value> void optional(std::string name, Value Owner::*member) {
        add(std::move(name), false, member);
    }
    template <class Owner, class Result, class Value>
    void required(std::string name, Result (Owner::*get)() const, void (Owner::*set)(Value)) {
        add(std::move(name), true, get, set);
    }
    template <class Owner, class Result, class Value>
    void optional(std::string name, Result (Owner::*get)() const, void (Owner::*set)(Value)) {
        add(std::move(name), false, get, set);
    }

    const Field* find(std::string_view name) const;
    void copy(FieldOwner to, FieldOwner from, const CopiedObjects& copies) const;
    // Reads the map's values into the owner. Answers what is unknown or wrong.
    std::vector<std::string> read(FieldOwner owner, const JsonValue& values,
                                  FieldReader& reader) const;
    // The required fields that the map leaves out.
    std::vector<std::string> missingIn(const JsonValue& values) const;
    std::vector<std::string> names() const;

protected:
    FieldList();

private:
    template <class Owner, class Value>
    void add(std::string name, bool required, Value Owner::*member);
    template <class Owner, class Result, class Value>
    void add(std::string name, bool required, Result (Owner::*get)() const,
             void (Owner::*set)(Value));
    void add(std::unique_ptr<const Field> field);

    std::vector<std::unique_ptr<const Field>> fields_;
};

} // namespace engine
