#pragma once

#include "bootstrap/fwd.h"
#include "framework/json/json_object.h"
#include "framework/signals/subject_context.h"

#include <stdexcept>

namespace bootstrap {

struct ComponentExtensions {
    // What the component's object is subscribed to, until it is destroyed.
    static RootSubjectContext& getContext(const Component& script);

    // Everything that layouts can give to a component. Both are of one class.
    static void copyValuesFrom(Component& obj, const Component& other);
    // The same for records: everything that is written to JSON.
    template <JsonRecord T> static void copyValuesFromDataAsset(T& obj, const T& other) {
        checkThatTheyDiffer(&obj, &other);
        obj.fromJSON(other.toJSON());
    }

private:
    static void checkThatTheyDiffer(const void* obj, const void* other) {
        if (obj == other) {
            throw std::invalid_argument("Coping from self is not allowed");
        }
    }
};

} // namespace bootstrap
