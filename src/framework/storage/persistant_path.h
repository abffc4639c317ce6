#pragma once

#include "engine/values/text.h"
#include "framework/fwd.h"

namespace framework {

// The folder for files that survive restarts, tried out once for each run of the game.
struct PersistantPath {
    // Nothing when what was written there didn't read back.
    static const OptionalText& persistantFolder();
    // Whether names in it may contain "=", as Base64 does.
    static bool isAllowedEqualSign();
};

} // namespace framework
