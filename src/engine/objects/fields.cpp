#include "engine/objects/fields.h"

#include "engine/values/json.h"

namespace engine {

const Field* FieldList::find(std::string_view name) const {
    for (const std::unique_ptr<const Field>& field : fields_) {
        if (field->name == name) {
            return field.get();
        }
    }
    return nullptr;
}

void FieldList::copy(void* to, const void* from, const CopiedObjects& copies) const {
    for (const std::unique_ptr<const Field>& field : fields_) {
        field->copy(to, from, copies);
    }
}

std::vector<std::string> FieldList::read(void* owner, const JsonValue& values, FieldReader& reader,
                                         bool complete) const {
    const JsonValue::Map* map = values.as<JsonValue::Map>();
    if (!map) {
        return {"must be a map of fields"};
    }
    std::vector<std::string> faults;
    for (const auto& [name, value] : **map) {
        const Field* field = find(name);
        if (!field) {
            faults.push_back(name + ": there is no such field");
            continue;
        }
        try {
            field->read(owner, value, reader);
        } catch (const FieldError& fault) {
            faults.push_back(name + ": " + fault.what());
        }
    }
    for (const std::unique_ptr<const Field>& field : fields_) {
        if (complete && field->required && !(*map)->contains(field->name)) {
            faults.push_back(field->name + ": must be given");
        }
    }
    return faults;
}

} // namespace engine
