#include "framework/json/json_fields.h"

namespace framework {

void JsonFields::merge(JSONSupport& record) {
    if (reads_) {
        record.fromJSON(json_);
        return;
    }
    JSONObject written = record.toJSON();
    for (const auto& [key, value] : *written.root()) {
        json_.set(key, value);
    }
}

void DescribedRecord::fromJSON(const JSONObject& json) {
    JsonFields fields = JsonFields::reading(json);
    describe(fields);
}

JSONObject DescribedRecord::toJSON() const {
    JsonFields fields = JsonFields::writing();
    const_cast<DescribedRecord*>(this)->describe(fields); // which changes nothing when it writes
    return fields.json();
}

} // namespace framework
