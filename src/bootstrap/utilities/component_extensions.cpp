/*
 * Gives scripts the subscription context of their object, created on first use, and copies
 * described fields between two components.
 */
#include "bootstrap/utilities/component_extensions.h"

#include "engine/objects/copied_objects.h"
#include "engine/objects/object.h"

namespace bootstrap {

RootSubjectContext& ComponentExtensions::getContext(const Component& script) {
    return script.object().findOrAdd<RootSubjectContext>();
}

void ComponentExtensions::copyValuesFrom(Component& obj, const Component& other) {
    checkThatTheyDiffer(&obj, &other);
    // Class descriptions are compared by identity, so even a derived class is refused; the copy
    // below applies one description to both sides.
    if (&obj.componentClass() != &other.componentClass()) {
        throw std::invalid_argument("A " + std::string(obj.componentClass().name()) +
                                    " takes no values from a " +
                                    std::string(other.componentClass().name()));
    }
    obj.componentClass().copy(&obj, &other, CopiedObjects());
}

} // namespace bootstrap
