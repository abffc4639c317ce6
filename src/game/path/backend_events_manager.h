#pragma once

#include "framework/json/json_object.h"
#include "framework/values/singleton.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// The events that the server announces. None of them can be played yet.
class BackendEventsManager : public Singleton<BackendEventsManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    void updateActiveEvents(const JSONArray& /*events*/, std::int64_t /*serverTime*/,
                            std::int64_t /*deviceTime*/) {}
    void removeAllActiveEvents() {}
};

} // namespace game
