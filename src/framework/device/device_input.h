#pragma once

#include "engine/objects/component.h"
#include "framework/signals/subjects.h"

#include <cstdint>

namespace framework {

// The phone's back key, for whoever has no component of its own to watch it.
class DeviceInput final : public Component {
public:
    static DeviceInput& Instance();
    ISubject<>& onBackPressed() { return onBackPressed_; }

private:
    void onUpdate() override;

    Subject<> onBackPressed_;
};

struct AndroidDeviceInfo {
    // 0 where there is no Android.
    static std::int32_t currentApiVersion();
};

struct UBuild {
    // No build that players get is one.
    static constexpr bool isDebugBuild() {
#ifdef NDEBUG
        return false;
#else
        return true;
#endif
    }
};

} // namespace framework
