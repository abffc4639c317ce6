/*
 * Passes on a press of the back key as a signal, from a component that persistentComponent
 * supplies, and reads the Android API level from the platform.
 */
#include "framework/device/device_input.h"

#include "engine/input/input.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/ui/persistent_component.h"

namespace framework {

DeviceInput& DeviceInput::Instance() { return persistentComponent<DeviceInput>("DeviceInput"); }

void DeviceInput::onUpdate() {
    if (input().backKey().down) {
        onBackPressed_.emit();
    }
}

std::int32_t AndroidDeviceInfo::currentApiVersion() { return platform().appSystem->apiLevel(); }

} // namespace framework
