#include "backend/calendar.h"

#include "framework/time/time_utils.h"
#include "game/path/backend_event_data.h"
#include "game/path/bonus_collection_event_data.h"
#include "game/piggy_bank/piggy_event_rules.h"

#include <array>
#include <vector>

namespace backend {

namespace {

constexpr std::int64_t Week = TimeUtilsMS::days(7);
constexpr std::int64_t FirstWednesday = TimeUtilsMS::days(6); // 1970 began on a Thursday
constexpr std::int64_t PathDuration = TimeUtilsMS::days(5);

// From easy to hard, as the solver finds them.
constexpr std::array<std::array<int, 8>, 4> PathLevels{{
    {876, 607, 725, 459, 277, 651, 801, 353},
    {326, 706, 737, 767, 589, 820, 811, 616},
    {681, 578, 348, 486, 231, 707, 313, 882},
    {917, 360, 385, 652, 866, 364, 520, 252},
}};

BonusGift gift(OrderedMap<Booster, int> boosters) {
    BonusGift gift;
    gift.boosters = std::move(boosters);
    return gift;
}

BackendEventData pathFrom(std::int64_t start) {
    BonusCollectionEventData path;
    path.refillPrice = 600;
    path.refillDuration = TimeUtilsMS::hours(2);
    const auto& levels = PathLevels.at(static_cast<std::size_t>(start / Week % 4));
    path.levels.assign(levels.begin(), levels.end());
    path.prizes = {gift({{Booster::Bomb, 1}}), gift({{Booster::Stripes, 2}}),
                   gift({{Booster::Bomb, 2}, {Booster::Stripes, 2}})};
    path.prizes.back().coins = 500;
    path.prizes.back().unlimitedLivesTime = TimeUtilsMS::hours(1);

    BackendEventData event;
    event.id = static_cast<int>(start / TimeUtilsMS::minutes(1)); // later ones are larger
    event.type = BackendEventsTypes::BonusCollection;
    event.startDate = start;
    event.duration = PathDuration;
    event.data = path.toJSON();
    return event;
}

std::int64_t startOfTheWeeksPath(std::int64_t now) {
    std::int64_t start = now - (now - FirstWednesday) % Week;
    return now < start + PathDuration ? start : start + Week;
}

} // namespace

JSONArray announcedEvents(Database& database, std::int64_t now) {
    std::vector<Database::Row> begun = database.run(
        "SELECT start FROM events WHERE start <= ? AND start > ? ORDER BY start DESC LIMIT 1",
        {now, now - PathDuration});
    return JSONArray::toArray(
        std::vector{pathFrom(begun.empty() ? startOfTheWeeksPath(now) : begun.front().number(0))});
}

void startEvent(Database& database, std::int64_t now) {
    database.run("INSERT INTO events (start) VALUES (?)", {now});
}

void letTimePass(Player& player, std::int64_t now) {
    if (player.piggyPass == 0 && !player.piggyFinished &&
        player.piggyCoins >= PiggyEventRules::PIGGY_BANK_MIN_COINS &&
        now >= player.piggyStart + PiggyEventRules::PIGGY_EVENT_DURATION) {
        player.piggyPass = 1;
    }
}

} // namespace backend
