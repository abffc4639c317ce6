#pragma once

#include "backend/account.h"

#include <string_view>

namespace backend {

// The store has taken the money: the game finds the purchase in the player's record, accepts it and gets
// the goods. False for what isn't sold for money.
bool confirmPurchase(Account& account, const PurchasesFromBackend& prices,
                     std::string_view productId, std::int64_t now);

// Hands the goods out, once however often the game asks.
std::optional<JSONObject> acceptPayment(Database& database, Account& account,
                                        const PurchasesFromBackend& prices, const JSONObject& data,
                                        std::int64_t now);

// `known` is what the server has of a player whose device brings a newer record. What was paid for since
// that record's last answer isn't in it.
void takeNewPayments(Player& player, const Player& known);

} // namespace backend
