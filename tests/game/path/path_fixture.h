/*
 * Here a login answer with a path event is put together, and a player logged in with it. event()
 * writes one event as JSON, running() makes a list of it with a start counted back from the
 * server's time, and logInWith() sends the list and then sets up the manager, which needs the
 * events first.
 */
#pragma once

#include "framework/time/time_utils.h"
#include "game/path/backend_events_manager.h"
#include "game/path/bonus_collection_manager.h"
#include "game/shops/economy_fixture.h"

#include <fmt/format.h>

#include <string>

namespace game {

// A player on level 20, whose server announces a path of prizes. The server's clock is an hour ahead.
class PathTest : public EconomyTest {
public:
    static constexpr std::int64_t duration = TimeUtilsMS::days(5);

    static std::int64_t now() { return TimeUtilsMS::Now(); }
    static BonusCollectionManager& path() { return BonusCollectionManager::Instance(); }

    static std::string event(int id, std::int64_t start) {
        // Doubled braces are how fmt writes a single one; the three empty pairs take id, start and
        // duration.
        return fmt::format(
            R"({{"id":{},"type":"bonus-collection-2","startDate":{},"duration":{},"data":{{
                "refillPrice":600,"refillDuration":7200000,"levels":[201,202,203,204,205,206,207,208],
                "prizes":[{{"boosters":[{{"id":0,"q":1}}]}},{{"boosters":[{{"id":1,"q":2}}]}},
                    {{"coins":500,"unlimitedLives":1800000,"boosters":[{{"id":0,"q":2}}]}}]}}}})",
            id, start, duration);
    }
    // "" for an answer without a list.
    void logInWith(const std::string& events, int nextLevel = 20) {
        std::int64_t serverNow = now() + TimeUtilsMS::hours(1);
        // The first score is always there, so 20 as the next level gives 19 scores.
        std::string levels = "60";
        for (int level = 2; level < nextLevel; ++level) {
            levels += ",60";
        }
        loginAnswer =
            fmt::format(R"({{"success":true,"pa":true,"data":{{"token":"T"{}}},"player":{{
            "playerId":"p1","coins":1000,"serverNow":{},"level":[{}]}}}})",
                        events.empty() ? "" : R"(,"backendEvents":)" + events, serverNow, levels);
        EXPECT_TRUE(logIn());
        path().init();
    }
    // By the server's clock it began an hour later.
    std::string running(int id = 7, std::int64_t since = 1000) {
        // A negative since puts the start in the future.
        return "[" + event(id, now() - since + TimeUtilsMS::hours(1)) + "]";
    }
};

} // namespace game
