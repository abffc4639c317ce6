/*
 * Reads JSON values into typed fields and copies such fields between objects, choosing the way at
 * compile time by the field's type. readField and copyField call themselves for the elements of
 * lists and tables, and go through a record's own FieldList for its members, so nested types need
 * no further code. MemberField and PropertyField hide the type behind the virtual read and copy of
 * Field, which lets one FieldList hold them side by side. A type that no other branch takes is
 * read by its FieldKind and copied by assignment.
 */
#pragma once

#include "engine/objects/fields.h"
#include "engine/objects/layout_event.h"
#include "engine/objects/object.h"
#include "engine/values/box.h"
#include "engine/values/colour.h"
#include "engine/values/enum_names.h"
#include "engine/values/json.h"
#include "engine/values/ordered_map.h"

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

// How the values of fields are written in layouts.
namespace engine {

// A module adds a kind of its own, such as pictures given by their names, by specialising this with
//     static T read(const JsonValue& value, FieldReader& reader);
// which throws FieldError for a value that makes no sense.
template <class T> struct FieldKind;

namespace detail {

// A describe that takes a ComponentClass& doesn't match, as a FieldList& can't be turned into one.
template <class T>
concept Record = requires(FieldList& fields) {
    T::describe(fields);
};
// Built at the first use of T, then shared by every read and copy of that type.
template <class T> const FieldList& fieldsOf() {
    static const FieldList fields(&T::describe);
    return fields;
}

template <class T> struct IsVector : std::false_type {};
template <class T> struct IsVector<std::vector<T>> : std::true_type {};
// Holds for an OrderedMap with text keys, whatever its values are: the call compiles only if V can
// be deduced.
template <class T>
concept Table = requires(const T& table) {
    []<class V>(const OrderedMap<std::string, V>&) {}(table);
};
template <class T> struct IsOptional : std::false_type {};
template <class T> struct IsOptional<std::optional<T>> : std::true_type {};
template <class T> struct IsRef : std::false_type {};
template <class T> struct IsRef<Ref<T>> : std::true_type { using Target = T; };

double readNumber(const JsonValue& value);
std::int64_t readInteger(const JsonValue& value, std::int64_t least, std::int64_t most);
bool readFlag(const JsonValue& value);
const std::string& readText(const JsonValue& value);
const JsonList& readList(const JsonValue& value);
const JsonMap& readMap(const JsonValue& value);
void readRecord(const FieldList& fields, void* record, const JsonValue& value, FieldReader& reader);
[[noreturn]] void failNoMember(std::string_view name, const std::vector<std::string_view>& members);
[[noreturn]] void failNoComponent(std::string_view type, std::string_view path);

// Nothing gives an empty reference. Otherwise the text is the path of an object, and for a
// component type the component is looked up on that object. failNoComponent never returns, so no
// return has to follow it.
template <class T> Ref<T> readRef(const JsonValue& value, FieldReader& reader) {
    if (value.isNothing()) {
        return nullptr;
    }
    const std::string& path = readText(value);
    Object& object = reader.findObject(path);
    if constexpr (std::same_as<T, Object>) {
        return &object;
    } else {
        if (T* component = object.find<T>()) {
            return component;
        }
        failNoComponent(className<T>(), path);
    }
}

} // namespace detail

template <class T> void readField(T& field, const JsonValue& value, FieldReader& reader) {
    using namespace detail;
    // Must stay ahead of the integral branch: std::integral holds for bool too, and true or false
    // would be refused there as no whole number.
    if constexpr (std::same_as<T, bool>) {
        field = readFlag(value);
    } else if constexpr (std::integral<T>) {
        // The limits travel as signed 64-bit numbers, so the upper one of an unsigned 64-bit type
        // is capped at INT64_MAX. A std::uint8_t gets 0 to 255.
        constexpr std::uint64_t most = std::numeric_limits<T>::max();
        field = static_cast<T>(
            readInteger(value, std::numeric_limits<T>::min(),
                        static_cast<std::int64_t>(std::min<std::uint64_t>(most, INT64_MAX))));
    } else if constexpr (std::floating_point<T>) {
        field = static_cast<T>(readNumber(value));
    } else if constexpr (std::is_enum_v<T>) {
        std::optional<T> member = enumValue<T>(readText(value));
        if (!member) {
            std::vector<std::string_view> names;
            for (T known : enumMembers<T>()) {
                names.push_back(enumName(known));
            }
            failNoMember(readText(value), names);
        }
        field = *member;
    } else if constexpr (std::same_as<T, std::string>) {
        field = readText(value);
    } else if constexpr (IsOptional<T>::value) {
        if (value.isNothing()) {
            field.reset();
        } else {
            // emplace starts from a new value, so a record that leaves out some fields doesn't
            // keep them from what the optional held before.
            readField(field.emplace(), value, reader);
        }
    } else if constexpr (IsRef<T>::value) {
        field = readRef<typename IsRef<T>::Target>(value, reader);
    } else if constexpr (IsVector<T>::value) {
        field.clear();
        for (const JsonValue& element : readList(value)) {
            try {
                readField(field.emplace_back(), element, reader);
            } catch (const FieldError& fault) {
                // The element was added before it was read, so size() - 1 is its index. Each level
                // puts its place in front: a text as third element of the number list "sizes" is
                // reported as "sizes: 2: must be a number".
                throw FieldError(std::to_string(field.size() - 1), fault.what());
            }
        }
    } else if constexpr (Table<T>) {
        field.clear();
        for (const auto& [key, element] : readMap(value)) {
            try {
                readField(field[key], element, reader);
            } catch (const FieldError& fault) {
                throw FieldError(key, fault.what());
            }
        }
    } else if constexpr (Record<T>) {
        readRecord(fieldsOf<T>(), &field, value, reader);
    } else if constexpr (requires { field.readBindings(value, reader); }) {
        // Such a type fills itself in place from the value, and needs no FieldKind.
        field.readBindings(value, reader);
    } else {
        field = FieldKind<T>::read(value, reader);
    }
}

// A reference to something within the copied tree becomes one to its copy; others stay.
template <class T> void copyField(T& to, const T& from, const CopiedObjects& copies) {
    using namespace detail;
    if constexpr (IsRef<T>::value) {
        using Target = typename IsRef<T>::Target;
        Living* copy = copyOf(from.get(), copies);
        // There is no copy for an empty reference or for a target outside the copied tree, and
        // both are taken over as they are. The cast relies on a copy being of the same class as
        // its original.
        to = copy ? T(static_cast<Target*>(copy)) : from;
    } else if constexpr (IsVector<T>::value && !std::same_as<T, std::vector<bool>>) {
        // std::vector<bool> is kept out because its elements are proxies, which can't be passed as
        // T&; it falls through to the assignment at the end.
        to.resize(from.size());
        for (std::size_t i = 0; i < from.size(); ++i) {
            copyField(to[i], from[i], copies);
        }
    } else if constexpr (Table<T>) {
        to.clear();
        for (const auto& [key, value] : from) {
            copyField(to[key], value, copies);
        }
    } else if constexpr (Record<T>) {
        // Goes field by field, so that references inside the record are led to their copies too.
        // Members that the record doesn't describe keep their value in the target.
        fieldsOf<T>().copy(&to, &from, copies);
    } else if constexpr (requires { to.copyBindings(from, copies); }) {
        to.copyBindings(from, copies);
    } else {
        to = from;
    }
}

template <> struct FieldKind<Vec2> { static Vec2 read(const JsonValue& value, FieldReader&); };
template <> struct FieldKind<Vec3> { // [x, y] or [x, y, z]
    static Vec3 read(const JsonValue& value, FieldReader&);
};
template <> struct FieldKind<Box> { // [left, bottom, right, top]
    static Box read(const JsonValue& value, FieldReader&);
};
template <> struct FieldKind<Colour> { // "rrggbb" or "rrggbbaa"
    static Colour read(const JsonValue& value, FieldReader&);
};

// Gives the owner as the class that described the field. The casts without a check rely on a
// FieldList being used only with owners of that class.
template <class Class> Class& FieldOwner::as() const {
    if constexpr (std::derived_from<Class, Component>) {
        return static_cast<Class&>(*component_);
    } else {
        // A class that isn't a Component may still be another base of one, and only dynamic_cast
        // gets across to it. With no component, the owner is a record, known only by its untyped
        // address.
        return component_ ? dynamic_cast<Class&>(*component_) : *static_cast<Class*>(record_);
    }
}

namespace detail {

template <class Owner, class Value> class MemberField final : public Field {
public:
    MemberField(std::string name, bool required, Value Owner::*member)
        : Field(std::move(name), required), member_(member) {}
    void read(FieldOwner owner, const JsonValue& value, FieldReader& reader) const override {
        readField(owner.as<Owner>().*member_, value, reader);
    }
    void copy(FieldOwner to, FieldOwner from, const CopiedObjects& copies) const override {
        copyField(to.as<Owner>().*member_, from.template as<Owner>().*member_, copies);
    }

private:
    Value Owner::*member_;
};

template <class Owner, class Result, class Value> class PropertyField final : public Field {
public:
    PropertyField(std::string name, bool required, Result (Owner::*get)() const,
                  void (Owner::*set)(Value))
        : Field(std::move(name), required), get_(get), set_(set) {}
    void read(FieldOwner owner, const JsonValue& value, FieldReader& reader) const override {
        // Reading starts from the present value, so a record that gives some of its fields keeps
        // the others. The setter runs only after the whole value was read, so a faulty one never
        // reaches it.
        std::decay_t<Value> given = (owner.as<Owner>().*get_)();
        readField(given, value, reader);
        (owner.as<Owner>().*set_)(std::move(given));
    }
    void copy(FieldOwner to, FieldOwner from, const CopiedObjects& copies) const override {
        std::decay_t<Value> given{};
        // The type is named outright because the getter may return another one that converts to
        // it, such as a view of a text; deduction would fail on the two. References are already
        // led to their copies when the setter sees them.
        copyField<std::decay_t<Value>>(given, (from.as<Owner>().*get_)(), copies);
        (to.as<Owner>().*set_)(std::move(given));
    }

private:
    Result (Owner::*get_)() const;
    void (Owner::*set_)(Value);
};

} // namespace detail

template <class Owner, class Value>
void FieldList::add(std::string name, bool required, Value Owner::*member) {
    // From here on the types of owner and value are known only to the MemberField; the list sees a
    // Field.
    add(std::make_unique<detail::MemberField<Owner, Value>>(std::move(name), required, member));
}

template <class Owner, class Result, class Value>
void FieldList::add(std::string name, bool required, Result (Owner::*get)() const,
                    void (Owner::*set)(Value)) {
    add(std::make_unique<detail::PropertyField<Owner, Result, Value>>(std::move(name), required,
                                                                      get, set));
}

template <class T> void ComponentClass::needs() {
    // of<T>() describes T's class while this one is still being described, so two classes can't
    // need each other, not even by way of a third: the first would be asked for before it is
    // complete.
    needed_.push_back(&of<T>());
    // Runs with the other checks in findFaults(), where the component must already have its
    // object.
    add([](const Component& component) {
        return component.object().find<T>()
                   ? std::vector<std::string>()
                   : std::vector{"needs a " + std::string(className<T>()) + " beside it"};
    });
}

} // namespace engine
