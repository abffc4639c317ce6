#pragma once

#include "framework/values/singleton.h"
#include "game/fwd.h"

namespace game {

// There is no piggy bank yet.
class PiggyEventManager : public Singleton<PiggyEventManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    void onLevelStart() {}
    int getGeneratedPiggyCoinsForLevel() { return 0; }
};

} // namespace game
