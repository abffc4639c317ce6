#pragma once

#include "framework/values/singleton.h"
#include "game/fwd.h"

namespace game {

// The farm's buildings don't work yet.
class BuilderManager : public Singleton<BuilderManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}
};

} // namespace game
