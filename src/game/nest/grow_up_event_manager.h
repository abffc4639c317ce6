#pragma once

#include "framework/values/singleton.h"
#include "game/fwd.h"

namespace game {

// The event with the growing plant doesn't run yet.
class GrowUpEventManager : public Singleton<GrowUpEventManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    bool isGrowUpEventNow() { return false; }
    bool isGiftTime() { return false; }
};

} // namespace game
