#pragma once

#include "backend/account.h"
#include "backend/database.h"
#include "backend/lost_players.h"
#include "backend/profiles.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace backend {

// The game's server for one machine: for play, development and tests. It has no socket, thread or
// clock; `answer` does everything, and is never called twice at once.
//
// The record of a player is changed by the same actions as on the device, so both sides always
// agree. Each action counts once, however often it arrives: it is remembered for good. The changes of
// a request, the memory of them and what the answer says are stored together or not at all.
class Backend {
public:
    // `news` is asked at each login for the JSON object with "promo", "pricelist" and
    // "backendEvents". Without `whoseToken` there is no social network, and no two players are merged.
    using News = std::function<std::string()>;
    Backend(Database& database, const PendingActionKinds& actions, std::string deviceIdKey,
            News news = {}, LostPlayers lostPlayers = LostPlayers::KeepAside,
            WhoseToken whoseToken = {});

    // By hand, since there is no store on a computer. The player is named by his id or its beginning.
    // Answers why not, or nothing.
    std::string confirmPurchase(const std::string& player, std::string_view productId,
                                std::int64_t now);
    // For testers: see change_player.h and calendar.h.
    std::string changePlayer(const std::string& player, const std::string& changes);
    void startEvent(std::int64_t now);
    // A record that was kept aside shall count.
    std::string restorePlayer(const std::string& player, std::int64_t now);

    // `path` may have anything in front of an endpoint, and `now` is the time in UTC.
    std::string answer(std::string_view path, const std::string& body, std::int64_t now);

private:
    // Whether it has a proof of its sender, without reading anything else of it.
    bool isFromSomebody(const std::string& body);
    JSONObject reply(std::string_view path, const JSONObject& body, std::int64_t now);
    JSONObject logIn(const JSONObject& body, std::int64_t now);
    // By `preferId` the player has chosen; at first there is none.
    JSONObject mergeProfiles(const JSONObject& body, const OptionalText& preferId);
    // As the server stores it; nothing without its proof.
    OptionalText provenDevice(const JSONObject& body) const;
    std::optional<Account> authorised(const JSONObject& body, const char* tokenKey);
    bool hasToken(const JSONObject& body, const char* tokenKey);
    // `change` answers like all of them.
    std::string changeByHand(const std::string& player,
                             const std::function<std::string(Account&)>& change);
    JSONObject loginData(const std::string& playerId, std::int64_t now);
    JSONObject news() const;
    PurchasesFromBackend prices() const;

    Database& database_;
    const PendingActionKinds& actions_;
    std::string deviceIdKey_;
    News news_;
    LostPlayers lostPlayers_;
    WhoseToken whoseToken_;
};

} // namespace backend
