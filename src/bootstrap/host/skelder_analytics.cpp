/*
 * Keeps one player's counters in memory and writes the whole store to secured storage after each
 * change. `init` reads the store under the player's own key. Until the first reading has ended
 * `fullKey_` is empty, by which `setDataKey` knows that there is nobody to count for.
 */
#include "bootstrap/host/skelder_analytics.h"

#include "bootstrap/host/game_api.h"
#include "engine/values/log.h"
#include "framework/storage/secured_key_value.h"

namespace bootstrap {

namespace {

// Player "7" has "skelder.analytics.store.7".
std::string keyOf(const std::string& playerId) { return SkelderAnalytics::KEY + ("." + playerId); }

} // namespace

std::int32_t AnalyticsStore::getIntDataKey(std::string_view key) const {
    auto counter = data_.find(key);
    return counter == data_.end() ? 0 : counter->second;
}

JSONObject AnalyticsStore::toJSON() const {
    JSONObject data;
    for (const auto& [key, value] : data_) {
        data.set(key, value);
    }
    JSONObject json;
    json.set("data", data);
    return json;
}

void AnalyticsStore::fromJSON(const JSONObject& obj) {
    // Without "data" the store ends up empty.
    data_.clear();
    if (std::optional<JSONObject> data = obj.getObject("data")) {
        for (const std::string& key : data->Keys()) {
            data_.set(key, data->getInt(key));
        }
    }
}

Task<> SkelderAnalytics::init(SkelderGameApiPtr gameApi) {
    std::string key = keyOf(gameApi->playerId());
    // Noted before the wait, so that the newest `init` wins, whichever reading ends first.
    awaitedKey_ = key;
    Task<std::optional<AnalyticsStore>> reading = SecuredKeyValue::readAsync<AnalyticsStore>(key);
    std::optional<AnalyticsStore> stored = std::move(co_await reading);
    if (key != awaitedKey_) { // yet another player came meanwhile
        co_return;
    }
    // Store and key change with no wait between them, or one player's counters could be written
    // under another's key.
    store_ = std::move(stored).value_or(AnalyticsStore());
    fullKey_ = std::move(key);
}

void SkelderAnalytics::setDataKey(std::string_view key, std::int32_t value) {
    if (fullKey_.empty()) {
        logError("SkelderAnalytics counts nothing before its init: " + std::string(key));
        return;
    }
    store_.setDataKey(key, value);
    SecuredKeyValue::writeAsyncLater(fullKey_, store_);
}

} // namespace bootstrap
