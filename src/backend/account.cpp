#include "backend/account.h"

#include "engine/values/guid.h"
#include "engine/values/log.h"
#include "framework/storage/crypto.h"
#include "game/player/shortened.h"

namespace backend {

namespace {

// An empty record in place of a broken one would replace what the player's device still has. And a number in
// which a bit has turned over is still a number: only the digest tells.
Player readRecord(const std::string& playerId, const std::string& text, const std::string& digest) {
    try {
        Player player = JSONObject::read<Player>(JSONType::toObject(parseJson(text)));
        bool isAsStored = digest.empty() || digest == Crypto::hash64(text);
        if (player.playerId == playerId && isAsStored) {
            return player;
        }
    } catch (const JsonError& failure) {
        engine::logFailure(failure);
    }
    throw BrokenRecord("The record of " + shortened(playerId) + " is damaged");
}

} // namespace

Player Account::newPlayer(const std::string& playerId, std::int64_t now) {
    Player player;
    player.playerId = playerId;
    // Or the game takes him for somebody who was away for 50 years.
    player.created = player.previousLaunch = now;
    return player;
}

Account Account::create(Database& database, const std::string& device, std::int64_t now) {
    // Friends learn this id, so it tells nothing of the device's, which is as good as a password.
    Account made{.player = newPlayer(Guid::make().toString(), now), .login = now};
    made.storeNew(database, device, now);
    return made;
}

void Account::storeNew(Database& database, const std::string& device, std::int64_t now) const {
    database.run(
        "DELETE FROM accounts WHERE player = ? OR player = (SELECT player FROM devices WHERE "
        "device = ?)",
        {player.playerId, device});
    database.run("INSERT INTO accounts (player, created) VALUES (?, ?)", {player.playerId, now});
    database.run("INSERT OR REPLACE INTO devices (device, player) VALUES (?, ?)",
                 {device, player.playerId});
    store(database);
}

std::optional<Account> Account::ofDevice(Database& database, const std::string& device) {
    std::vector<Database::Row> rows =
        database.run("SELECT player FROM devices WHERE device = ?", {device});
    return rows.empty() ? std::nullopt : ofPlayer(database, rows.front().text(0));
}

std::optional<Account> Account::ofPlayer(Database& database, const std::string& playerId) {
    std::vector<Database::Row> rows = database.run(
        "SELECT record, digest, answers, last_answer, login, bonus_day, reset_time, reset_lead "
        "FROM accounts WHERE player = ?",
        {playerId});
    if (rows.empty()) {
        return std::nullopt;
    }
    const Database::Row& row = rows.front();
    return Account{.player = readRecord(playerId, row.text(0), row.text(1)),
                   .answers = row.number(2),
                   .lastAnswer = row.number(3),
                   .login = row.number(4),
                   .bonusDay = row.number(5),
                   .resetTime = row.number(6),
                   .resetClockLead = row.number(7)};
}

std::optional<Account> Account::ofPlayerIfWhole(Database& database, const std::string& playerId) {
    try {
        return ofPlayer(database, playerId);
    } catch (const BrokenRecord& failure) {
        engine::logFailure(failure);
        return std::nullopt;
    }
}

void Account::store(Database& database) const {
    std::string text = record().ToString();
    database.run("UPDATE accounts SET record = ?, digest = ?, answers = ?, last_answer = ?, "
                 "login = ?, bonus_day = ?, reset_time = ?, reset_lead = ? WHERE player = ?",
                 {text, Crypto::hash64(text), answers, lastAnswer, login, bonusDay, resetTime,
                  resetClockLead, player.playerId});
}

JSONObject Account::record() const {
    JSONObject json = player.toJSON();
    json.set("requests", player.requests);
    return json;
}

bool Account::isTooLong() const { return player.toJSON().ToString().size() > LongestRecord; }

} // namespace backend
