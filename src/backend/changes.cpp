#include "backend/changes.h"

#include "backend/calendar.h"
#include "engine/values/log.h"
#include "game/player/shortened.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <stdexcept>

namespace backend {

namespace {

bool isTime(std::int64_t time) { return time >= 0 && time < Player::EndOfTime; }

// More than any change of the game brings. Purchases for money are none.
constexpr int LargestGift = 10'000;

// Far more than any change needs. Nobody may fill the memory and the disk that all others need too.
constexpr std::size_t LongestChange = 10'000;
// Of what is strange in a request, in the log, which lies on the same disk.
constexpr int MostTold = 10;

constexpr int ChangesBetweenChecks = 1'000;

// Longer than any request is on its way.
constexpr std::int64_t LongestJourney = 150'000;

// How many of this action were taken before, and from now on at least `count`.
std::int64_t remember(Database& database, const std::string& playerId, const std::string& action,
                      std::int64_t count) {
    std::vector<Database::Row> known = database.run(
        "SELECT count FROM actions WHERE player = ? AND action = ?", {playerId, action});
    std::int64_t before = known.empty() ? 0 : known.front().number(0);
    if (count > before) {
        database.run("INSERT OR REPLACE INTO actions (player, action, count) VALUES (?, ?, ?)",
                     {playerId, action, count});
    }
    return before;
}

// Refuses all that was sent, which then stays with the device: should a game ever make so long a record, nobody
// loses what is in it.
void checkLength(const Account& account) {
    if (account.isTooLong()) {
        throw std::runtime_error("The record of " + shortened(account.player.playerId) +
                                 " would be longer than any game makes it");
    }
}

// The device's time of the last reset. Its clock may have been set since; what differs by no more than
// a journey is one.
std::int64_t resetByDeviceClock(const Account& account, std::int64_t lead, std::int64_t now) {
    std::int64_t moved = lead - account.resetClockLead;
    std::int64_t reset =
        std::abs(moved) <= LongestJourney ? account.resetTime : account.resetTime - moved;
    // The clock was ahead then. Until that day comes, nothing would count.
    return reset > now - lead + LongestJourney ? 0 : reset;
}

} // namespace

std::int64_t clockLead(const JSONObject& body, std::int64_t now) {
    std::int64_t time = body.getLong("time");
    return time > 0 && isTime(time) ? now - time : 0;
}

bool isFromNewerGame(const PendingActionKinds& kinds, const JSONObject& body) {
    std::optional<JSONArray> sent = body.getArray("pa");
    int newest = kinds.newest();
    for (std::int32_t i = 0; sent && i < sent->Count(); ++i) {
        if (std::optional<JSONObject> json = sent->getObject(i);
            json && json->getInt("type") > newest) {
            return true;
        }
    }
    return false;
}

void takeChanges(Database& database, Account& account, const PendingActionKinds& kinds,
                 const JSONObject& body, std::int64_t now) {
    std::optional<JSONArray> sent = body.getArray("pa");
    if (!sent) {
        return;
    }
    std::int64_t lead = clockLead(body, now);
    std::int64_t reset = resetByDeviceClock(account, lead, now);
    std::map<std::string, std::int64_t> inThisRequest;
    int strange = 0;
    auto isTold = [&strange] { return ++strange <= MostTold; };

    for (std::int32_t i = 0; i < sent->Count(); ++i) {
        if (i > 0 && i % ChangesBetweenChecks == 0) {
            checkLength(account);
        }
        std::optional<JSONObject> json = sent->getObject(i);
        std::string text = json ? json->ToString() : "";
        PendingActionPtr action =
            text.size() <= LongestChange ? kinds.readPendingAction(json) : nullptr;
        if (!action || !action->isValid() || !isTime(action->actionTime)) {
            if (isTold()) {
                engine::logWarning(fmt::format("Dropped an action of {}: {}",
                                               shortened(account.player.playerId),
                                               std::string_view(text).substr(0, 200)));
            }
            continue;
        }
        // Older games gave no ids. Of theirs, two equal ones in one request are two.
        const std::string& name = action->id.empty() ? text : action->id;
        std::int64_t count = action->id.empty() ? ++inThisRequest[name] : 1;
        bool isKnown = remember(database, account.player.playerId, name, count) >= count;
        if (!isKnown && action->actionTime > reset) {
            action->actionTime =
                std::min(action->actionTime + lead, now); // its clock may have been ahead
            Player& player = account.player;
            letTimePass(player, action->actionTime);
            int coins = player.coins;
            int crystals = player.crystals;
            action->updatePlayer(player);
            if ((player.coins - coins > LargestGift || player.crystals - crystals > LargestGift) &&
                isTold()) {
                engine::logWarning(fmt::format("{} got {} coins and {} crystals at once",
                                               shortened(player.playerId), player.coins - coins,
                                               player.crystals - crystals));
            }
        }
    }
    checkLength(account);
    if (strange > MostTold) {
        engine::logWarning(fmt::format("... and {} more", strange - MostTold));
    }
}

} // namespace backend
