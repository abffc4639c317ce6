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

// When two players were merged: whoever goes on gets the friends and letters of the other, too. He keeps them
// all, even if he has more friends then than anybody may make.
void takeFriends(Database& database, Player& player, const Player& merged);

} // namespace backend
