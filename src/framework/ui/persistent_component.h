#pragma once

#include "engine/objects/object.h"
#include "engine/values/process_value.h"
#include "framework/fwd.h"

namespace framework {

// The one component of its class that the whole game shares, on an object of its own that outlives
// the scenes. It is made on first use, and anew when its object was destroyed.
template <class T> T& persistentComponent(const char* objectName) {
    static ProcessValue<Ref<T>> instance;
    if (!*instance) {
        Object& object = Object::create(objectName);
        object.keepThroughScenes();
        *instance = &object.add<T>();
    }
    return **instance;
}

} // namespace framework
