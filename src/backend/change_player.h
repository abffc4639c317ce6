#pragma once

#include "backend/account.h"

#include <string>

namespace backend {

// For testers: writes into a player's record what stands in the JSON text, under the record's own keys.
// A number for "level" means so many won levels, and "day" brings the farm to the beginning of that day.
// Answers what is wrong with the text, or nothing.
std::string changePlayer(Account& account, const std::string& changes);

} // namespace backend
