#pragma once

#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "game/fwd.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game {

// An event that the server announces. Later ones of a type have larger ids.
struct BackendEventData : JSONSupport {
    int id = 0;
    std::string type;
    std::int64_t startDate = 0;
    std::int64_t duration = 0;
    std::optional<JSONObject> data = JSONObject(); // the settings of its type
    bool isLocalTime = false;                      // it starts by this device's clock

    // The settings as a record of the type's own; nothing without any, or if they are mistyped.
    template <JsonRecord T> std::optional<T> extractData() const {
        std::optional<T> settings;
        attempt([&] { settings = data ? std::optional(JSONObject::read<T>(data)) : std::nullopt; });
        return settings;
    }
    void convertToLocalTime(std::int64_t serverTime, std::int64_t localTime);

    bool isActive(std::int64_t time) const { return startDate <= time && time < getEndTime(); }
    std::int64_t getEndTime() const { return startDate + duration; }

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

struct BackendEventsTypes {
    static constexpr const char* BonusCollection = "bonus-collection-2";
};

} // namespace game
