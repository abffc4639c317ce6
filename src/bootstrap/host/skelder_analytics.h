#pragma once

#include "bootstrap/services/manager.h"
#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace bootstrap {

// The counters of one player by their names.
class AnalyticsStore final : public JSONSupport {
public:
    std::int32_t getIntDataKey(std::string_view key) const;
    void setDataKey(std::string_view key, std::int32_t value) { data_.set(key, value); }

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& obj) override;

private:
    OrderedMap<std::string, std::int32_t> data_;
};

// Counts what a player has done, and remembers it between runs of the game: how many videos he has seen,
// how often he was offered something. Each player of a device has his own counters.
//
//     SkelderAnalytics& counters = SkelderAnalytics::Instance();
//     counters.setDataKey("gifts", counters.getIntDataKey("gifts") + 1);
//
// `SkelderLoading::getLoadingTask` reads them, also when another player comes.
class SkelderAnalytics final : public Manager<SkelderAnalytics> {
public:
    static constexpr const char* KEY = "skelder.analytics.store";

    // The old player's counters stay, with his name, until those of the new one are there.
    Task<> init(SkelderGameApiPtr gameApi);

    // 0 for what was never counted.
    std::int32_t getIntDataKey(std::string_view key) const { return store_.getIntDataKey(key); }
    // Kept at once. Before anybody's counters were read there is nobody to count for, and the log says so.
    void setDataKey(std::string_view key, std::int32_t value);

private:
    void init() override {}

    AnalyticsStore store_;
    std::string fullKey_;
    std::string awaitedKey_; // of the newest `init`
};

} // namespace bootstrap
