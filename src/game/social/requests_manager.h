#pragma once

#include "framework/values/singleton.h"
#include "game/fwd.h"

namespace game {

// Friends can't ask for anything yet.
class RequestsManager : public Singleton<RequestsManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}
};

} // namespace game
