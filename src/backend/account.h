#pragma once

#include "backend/database.h"
#include "game/player/player.h"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>

namespace game {
class PurchasesFromBackend;
}

namespace backend {

using namespace game;

class BrokenRecord : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// A player as the server knows him. All times are the server's. Reading one whose record is damaged
// throws a BrokenRecord.
struct Account {
    // Seven times that of whoever has done everything.
    static constexpr std::size_t LongestRecord = 100'000;

    Player player;
    std::int64_t answers = 0;    // so many have brought this player a record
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
    // The same for whoever goes on without those whose record is damaged.
    static std::optional<Account> ofPlayerIfWhole(Database& database, const std::string& playerId);
    void store(Database& database) const;
    // In place of whatever the device had before.
    void storeNew(Database& database, const std::string& device, std::int64_t now) const;

    // A record without any progress.
    static Player newPlayer(const std::string& playerId, std::int64_t now);
    // The record as it travels and is stored: whole, other than the device's own copy.
    JSONObject record() const;
    // Longer than any game makes it. Others are shown a record, too. The letters in it don't count: nobody may
    // keep another one from playing on.
    bool isTooLong() const;
};

} // namespace backend
