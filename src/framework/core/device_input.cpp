/*
 * Emits a signal when the back key goes down, from a component that is created at its first use,
 * and reports the Android API level.
 */
#include "framework/core/device_input.h"

#include "engine/input/input.h"
#include "engine/objects/object.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/process_value.h"

namespace framework {

namespace {

ProcessValue<Ref<DeviceInput>> instance;

} // namespace

DeviceInput& DeviceInput::Instance() {
    if (!*instance) {
        Object& object = Object::create("DeviceInput");
        // A change of scene must not take the object along, since listeners stay connected to its
        // signal.
        object.keepThroughScenes();
        *instance = &object.add<DeviceInput>();
    }
    return **instance;
}

void DeviceInput::onUpdate() {
    if (input().backKey().down)
        onBackPressed_.emit();
}

std::int32_t AndroidDeviceInfo::currentApiVersion() { return platform().appSystem->apiLevel(); }

} // namespace framework
