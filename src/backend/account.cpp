#include "backend/account.h"

#include "engine/values/guid.h"

namespace backend {

namespace {

constexpr const char* Columns = "record, last_answer, login, bonus_day, reset_time, reset_lead";

std::optional<Account> readFirst(const std::vector<Database::Row>& rows) {
    if (rows.empty()) {
        return std::nullopt;
    }
    const Database::Row& row = rows.front();
    return Account{.player = JSONObject::read<Player>(JSONObject(row.text(0))),
                   .lastAnswer = row.number(1),
                   .login = row.number(2),
                   .bonusDay = row.number(3),
                   .resetTime = row.number(4),
                   .resetClockLead = row.number(5)};
}

} // namespace

void createAccountTables(Database& database) {
    database.run(
        "CREATE TABLE IF NOT EXISTS accounts (player TEXT PRIMARY KEY, device TEXT UNIQUE, "
        "record TEXT, last_answer INTEGER, login INTEGER, bonus_day INTEGER, "
        "reset_time INTEGER, reset_lead INTEGER)");
}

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
    database.run("INSERT INTO accounts (player, device) VALUES (?, ?)",
                 {made.player.playerId, device});
    made.store(database);
    return made;
}

std::optional<Account> Account::ofDevice(Database& database, const std::string& device) {
    return readFirst(database.run(
        std::string("SELECT ") + Columns + " FROM accounts WHERE device = ?", {device}));
}

std::optional<Account> Account::ofPlayer(Database& database, const std::string& playerId) {
    return readFirst(database.run(
        std::string("SELECT ") + Columns + " FROM accounts WHERE player = ?", {playerId}));
}

void Account::store(Database& database) const {
    database.run("UPDATE accounts SET record = ?, last_answer = ?, login = ?, bonus_day = ?, "
                 "reset_time = ?, reset_lead = ? WHERE player = ?",
                 {record().ToString(), lastAnswer, login, bonusDay, resetTime, resetClockLead,
                  player.playerId});
}

JSONObject Account::record() const {
    JSONObject json = player.toJSON();
    json.set("requests", player.requests);
    return json;
}

} // namespace backend
