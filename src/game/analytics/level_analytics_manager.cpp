/*
 * Builds a JSON body for each level event or payment and posts it in the background. The public
 * methods choose the event and its level, and they all end in `reportEvent`, which also remembers
 * that level in SecuredKeyValue. Additional moves and payments come without a level of their own
 * and use the remembered one, which `init` restores after a restart.
 */
#include "game/analytics/level_analytics_manager.h"

#include "engine/services/platform.h"
#include "framework/storage/secured_key_value.h"
#include "game/analytics/named_events.h"
#include "game/player/api.h"
#include "game/player/game_config.h"
#include "game/player/level_effort.h"
#include "game/shops/payments_manager.h"
#include "match3/board/level/level_info.h"

namespace game {

namespace {

constexpr const char* STORAGE_PLAYER_STATS = "analytics.stats.level";

LevelVariantId getLevelVariantId(const LevelInfo& level) {
    LevelVariantId variant;
    variant.levelId = level.levelId;
    variant.version = level.version;
    return variant;
}

} // namespace

// The keys must match those of `toJSON`, or the level saved by an earlier run can't be read back.
void LevelVariantId::fromJSON(const JSONObject& json) {
    levelId = json.getInt("level");
    version = json.getString("version");
}

JSONObject LevelVariantId::toJSON() const {
    JSONObject json;
    json.set("level", levelId);
    json.set("version", version);
    return json;
}

void LevelAnalyticsManager::init() {
    // With nothing stored this is level 0, for which `reportEvent` sends nothing. Payments are
    // then left out until a known level has been told of.
    lastReportedLevel_ =
        *SecuredKeyValue::read<LevelVariantId>(STORAGE_PLAYER_STATS, LevelVariantId());
}

void LevelAnalyticsManager::logOpenLevel(const LevelInfo& level) {
    reportSimpleEvent(Event::LevelOpen, level);
}

void LevelAnalyticsManager::logLevelWin(const LevelInfo& level) {
    reportSimpleEvent(Event::LevelWin, level);
}

void LevelAnalyticsManager::logLevelLose(const LevelInfo& level, AnalyticsManager::LoseType type) {
    // A level that the player quits is not sent, and it does not become the last reported level
    // through this call.
    if (type == AnalyticsManager::LoseType::NoMoves) {
        reportSimpleEvent(Event::LevelLose, level);
    }
}

void LevelAnalyticsManager::logAdditionalMoves() {
    reportEvent(Event::LevelAdditionalMoves, lastReportedLevel_, stateOfLastLevel());
}

void LevelAnalyticsManager::logRealMoneyPayment(const InAppPrice& price) {
    JSONObject data = stateOfLastLevel();
    data.set("price", price.amount.toFloat());
    data.set("currency", price.currency);
    reportEvent(Event::Payment, lastReportedLevel_, data);
}

JSONObject LevelAnalyticsManager::stateOfLastLevel() const {
    JSONObject state;
    LevelEffort::Instance().current.appendLevelState(lastReportedLevel_.levelId, state);
    JSONObject data;
    data.set("state", state);
    return data;
}

void LevelAnalyticsManager::reportSimpleEvent(Event event, const LevelInfo& level) {
    reportEvent(event, getLevelVariantId(level), stateOfLastLevel());
}

void LevelAnalyticsManager::reportEvent(Event event, const LevelVariantId& variant,
                                        const JSONObject& data) {
    JSONObject body;
    body.set("payer", PaymentsManager::Instance().hasMadeRealPayments());
    // The server gets the number from the enum, from 1 for LevelOpen to 5 for Payment, so a new
    // event belongs at the end.
    body.set("event", static_cast<int>(event));
    body.set("level", variant.levelId);
    body.set("version", variant.version);
    // At most eight characters: "1.23.4567" becomes "1.23.456", and a shorter version stays whole.
    body.set("gameVersion", platform().version.substr(0, 8));
    body.set("platform", GameConfig::Platform);
    body.set("data", data);
    bool isKnown = variant.levelId >= 1 && variant.version && !variant.version->empty();
    // Storage is written only when the level or its version changes. A level that is not known is
    // remembered too, so a payment right after it is not sent either.
    if (!(variant == lastReportedLevel_)) {
        lastReportedLevel_ = variant;
        SecuredKeyValue::write(STORAGE_PLAYER_STATS, lastReportedLevel_);
    }
    if (isKnown) {
        Api::Instance().apiAuthRequestExternal(
            Api::BACKGROUND_ACTION_TIMEOUT, GameConfig::LevelAnalyticsApiUrl(),
            "/play/level-event/", body, [](bool, const JSONType&, Api::ApiRequestStatus) {});
    }
}

} // namespace game
