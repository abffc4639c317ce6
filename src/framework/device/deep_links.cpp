/*
 * Keeps the pending address as an observable value: first the one from the launch, then whichever
 * arrives later, with an empty address stored as no value.
 */
#include "framework/device/deep_links.h"

#include "engine/services/device.h"
#include "engine/services/platform.h"

namespace framework {

DeepLinks::DeepLinks() {
    // Captures nothing and looks up the singleton when it is called.
    auto setLink = [](const std::string& link) {
        Instance().deepLinkUrl_.setValue(link.empty() ? OptionalText() : link);
    };
    Device& device = *platform().device;
    deepLinkUrl_.setValue(device.launchAddress.empty() ? OptionalText() : device.launchAddress);
    device.addressArrived.AddListener(setLink);
}

void DeepLinks::handleDeepLink(const std::string& link) {
    if (deepLinkUrl_.value() == link) {
        markAsHandled();
    }
}

} // namespace framework
