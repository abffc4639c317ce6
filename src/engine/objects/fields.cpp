/*
 * Keeps the described fields of a class or record, and reads or copies them one after the other in
 * the order of their description. Reading goes by the names in the JSON map and gathers the faults
 * instead of stopping at the first, so that one attempt shows them all. Required fields that
 * weren't given are not among those faults: missingIn() finds them, and the caller has to ask for
 * it.
 */
#include "engine/objects/fields.h"

#include "engine/objects/copied_objects.h"
#include "engine/values/json.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace engine {

// Gives nullptr for a null original and for one outside the copied tree; copyField then keeps the
// reference as it was.
Living* copyOf(const Living* original, const CopiedObjects& copies) {
    return copies.find(original);
}

// The fault may already begin with a place of its own, so nested errors grow into a path from the
// outside in.
FieldError::FieldError(std::string_view where, const std::string& fault)
    : runtime_error(std::string(where) + ": " + fault) {}

Field::Field(std::string name, bool required) : name(std::move(name)), required(required) {}
Field::~Field() = default;

FieldList::FieldList() = default;
FieldList::FieldList(void (*describe)(FieldList&)) { describe(*this); }
FieldList::~FieldList() = default;

void FieldList::add(std::unique_ptr<const Field> field) { fields_.push_back(std::move(field)); }

const Field* FieldList::find(std::string_view name) const {
    // The first match counts, so of two fields with the same name only the one described earlier
    // can be read.
    for (const std::unique_ptr<const Field>& field : fields_) {
        if (field->name == name) {
            return field.get();
        }
    }
    return nullptr;
}

void FieldList::copy(FieldOwner to, FieldOwner from, const CopiedObjects& copies) const {
    for (const std::unique_ptr<const Field>& field : fields_) {
        field->copy(to, from, copies);
    }
}

std::vector<std::string> FieldList::read(FieldOwner owner, const JsonValue& values,
                                         FieldReader& reader) const {
    const JsonValue::Map* map = values.as<JsonValue::Map>();
    if (!map) {
        return {"must be a map of fields"};
    }
    std::vector<std::string> faults;
    for (const auto& [name, value] : **map) {
        const Field* field = find(name);
        if (!field) {
            faults.push_back(
                fmt::format("{}: there is no such field, only {}", name, fmt::join(names(), ", ")));
            // The values after an unknown name are still read.
            continue;
        }
        try {
            field->read(owner, value, reader);
        } catch (const FieldError& fault) {
            faults.push_back(name + ": " + fault.what());
        }
    }
    return faults;
}

std::vector<std::string> FieldList::missingIn(const JsonValue& values) const {
    const JsonValue::Map* map = values.as<JsonValue::Map>();
    std::vector<std::string> missing;
    for (const std::unique_ptr<const Field>& field : fields_) {
        // Only the presence of the name counts, not its value. If the values aren't a map at all,
        // each required field is missing.
        if (field->required && !(map && (*map)->contains(field->name))) {
            missing.push_back(field->name);
        }
    }
    return missing;
}

std::vector<std::string> FieldList::names() const {
    std::vector<std::string> all;
    for (const std::unique_ptr<const Field>& field : fields_) {
        all.push_back(field->name);
    }
    return all;
}

} // namespace engine
