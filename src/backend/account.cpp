#include "backend/account.h"

#include "engine/values/guid.h"
#include "engine/values/log.h"
#include "game/player/shortened.h"

namespace backend {

namespace {

// An empty record in place of a broken one would replace what the player's device still has.
Player readRecord(const std::string& playerId, const std::string& text) {
    try {
        Player player = JSONObject::read<Player>(JSONType::toObject(parseJson(text)));
        if (player.playerId == playerId) {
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
        "SELECT record, answers, last_answer, login, bonus_day, reset_time, reset_lead "
        "FROM accounts WHERE player = ?",
        {playerId});
    if (rows.empty()) {
        return std::nullopt;
    }
    const Database::Row& row = rows.front();
    return Account{.player = readRecord(playerId, row.text(0)),
                   .answers = row.number(1),
                   .lastAnswer = row.number(2),
                   .login = row.number(3),
                   .bonusDay = row.number(4),
                   .resetTime = row.number(5),
                   .resetClockLead = row.number(6)};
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
    database.run("UPDATE accounts SET record = ?, answers = ?, last_answer = ?, login = ?, "
                 "bonus_day = ?, reset_time = ?, reset_lead = ? WHERE player = ?",
                 {record().ToString(), answers, lastAnswer, login, bonusDay, resetTime,
                  resetClockLead, player.playerId});
}

JSONObject Account::record() const {
    JSONObject json = player.toJSON();
    json.set("requests", player.requests);
    return json;
}

} // namespace backend
