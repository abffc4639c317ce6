#pragma once

#include "framework/json/json_object.h"
#include "framework/values/singleton.h"
#include "game/analytics/analytics_manager.h"
#include "game/fwd.h"
#include "game/shops/in_app_product.h"

#include <optional>
#include <string>

namespace game {

// A level and the version of its collection: the server tells redesigned levels apart.
struct LevelVariantId : JSONSupport {
    int levelId = 0;
    OptionalText version;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
    friend bool operator==(const LevelVariantId& a, const LevelVariantId& b) {
        return a.levelId == b.levelId && a.version == b.version;
    }
};

// Tells the game's own server how levels go, so that their designers can mend them. Nobody waits for
// its answers: what happens offline is lost.
class LevelAnalyticsManager : public Singleton<LevelAnalyticsManager> {
public:
    static void relogin() { removeInstance(); }
    void init();

    void logOpenLevel(const LevelInfo& level);
    void logLevelWin(const LevelInfo& level);
    void logLevelLose(const LevelInfo& level, AnalyticsManager::LoseType type);
    // Of the level that was told of last.
    void logAdditionalMoves();
    void logRealMoneyPayment(const InAppPrice& price);

private:
    enum class Event { LevelOpen = 1, LevelWin, LevelLose, LevelAdditionalMoves, Payment };
    void reportSimpleEvent(Event event, const LevelInfo& level);
    void reportEvent(Event event, const LevelVariantId& variant, const JSONObject& data);
    JSONObject stateOfLastLevel() const;

    LevelVariantId lastReportedLevel_;
};

} // namespace game
