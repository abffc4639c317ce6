#pragma once

#include "framework/values/singleton.h"
#include "game/path/backend_event_data.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace game {

// The events that the server announces with each login, at most one of each type. They are kept on the
// device, so that one that runs goes on without a connection. Whoever uses an event looks at its time.
class BackendEventsManager : public Singleton<BackendEventsManager> {
public:
    static void relogin() { removeInstance(); }
    void init(); // takes the stored ones that run now, once

    // The server's new list takes the place of what was known.
    void updateActiveEvents(std::vector<BackendEventData> events, std::int64_t serverTime,
                            std::int64_t localTime);
    void removeAllActiveEvents();

    // Null when there is none.
    const BackendEventData* getActiveEventByType(std::string_view type) const;

private:
    void hold(BackendEventData event);

    std::vector<BackendEventData> activeEvents_;
    bool isInited_ = false;
};

} // namespace game
