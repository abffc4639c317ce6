#include "game/path/backend_events_manager.h"

#include "engine/values/log.h"
#include "framework/storage/secured_key_value.h"
#include "framework/time/time_utils.h"
#include "game/player/game_config.h"

#include <algorithm>
#include <string>
#include <utility>

namespace game {

namespace {

std::string storedEvents() { return GameConfig::keyOfServer("ActiveEvents"); }

} // namespace

void BackendEventsManager::init() {
    if (std::exchange(isInited_, true)) {
        return;
    }
    for (BackendEventData& event : SecuredKeyValue::readArray<BackendEventData>(storedEvents())) {
        if (event.isActive(TimeUtilsMS::Now()) && !getActiveEventByType(event.type)) {
            hold(std::move(event));
        }
    }
}

void BackendEventsManager::updateActiveEvents(std::vector<BackendEventData> events,
                                              std::int64_t serverTime, std::int64_t localTime) {
    activeEvents_.clear();
    for (BackendEventData& event : events) {
        if (event.type.empty()) {
            logWarning("BackendEventData has no type");
            continue;
        }
        event.convertToLocalTime(serverTime, localTime);
        hold(std::move(event));
    }
    SecuredKeyValue::writeArray(storedEvents(), activeEvents_);
}

// Also what is stored and hasn't begun yet, or it would run at a later start without a connection.
void BackendEventsManager::removeAllActiveEvents() {
    activeEvents_.clear();
    SecuredKeyValue::deleteKey(storedEvents());
}

void BackendEventsManager::hold(BackendEventData event) {
    std::erase_if(activeEvents_,
                  [&](const BackendEventData& held) { return held.type == event.type; });
    activeEvents_.push_back(std::move(event));
}

const BackendEventData* BackendEventsManager::getActiveEventByType(std::string_view type) const {
    auto found = std::ranges::find(activeEvents_, type, &BackendEventData::type);
    return found == activeEvents_.end() ? nullptr : &*found;
}

} // namespace game
