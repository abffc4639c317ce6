#pragma once

#include "game/fwd.h"

#include <string>

namespace game {

struct ApiUserId {
    // The device's lasting id, made on the first start. Whoever knows it can log in as this player,
    // so it leaves the device only in a login, and the log shows it shortened.
    static const std::string& getUserDeviceId();
};

} // namespace game
