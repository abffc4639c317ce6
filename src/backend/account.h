#pragma once

#include "backend/database.h"
#include "game/player/player.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game {
class PurchasesFromBackend;
}

namespace backend {

using namespace game;

// A player as the server knows him. All times are the server's.
struct Account {
    Player player;
    std::int64_t lastAnswer = 0; // no two answers carry the same time
    std::int64_t login = 0;
    std::int64_t bonusDay = 0; // the last day on which a free spin was given, counted from 1970

    // When the progress was last erased: by the device's clock, and by how much the server's was
    // ahead of it.
    std::int64_t resetTime = 0;
    std::int64_t resetClockLead = 0;

    // Gives the device a new player.
    static Account create(Database& database, const std::string& device, std::int64_t now);
    static std::optional<Account> ofDevice(Database& database, const std::string& device);
    static std::optional<Account> ofPlayer(Database& database, const std::string& playerId);
    void store(Database& database) const;

    // A record without any progress.
    static Player newPlayer(const std::string& playerId, std::int64_t now);
    // The record as it travels and is stored: whole, other than the device's own copy.
    JSONObject record() const;
};

void createAccountTables(Database& database);

} // namespace backend
