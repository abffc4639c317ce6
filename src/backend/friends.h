#pragma once

#include "backend/account.h"

namespace backend {

// What players do with each other. Each takes a request's "data" and gives that of the answer, or
// nothing to refuse.
std::optional<JSONObject> listFriends(Database& database, Account& account, const JSONObject& data);
std::optional<JSONObject> sendRequest(Database& database, Account& account, const JSONObject& data);
std::optional<JSONObject> addFriend(Database& database, Account& account, const JSONObject& data);
std::optional<JSONObject> deleteFriend(Database& database, Account& account,
                                       const JSONObject& data);

} // namespace backend
