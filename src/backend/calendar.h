#pragma once

#include "backend/database.h"
#include "framework/json/json_object.h"
#include "game/player/player.h"

#include <cstdint>

namespace backend {

using namespace game;

// What the server puts on by itself, for as long as nobody says what else there shall be: a path of
// prizes each week, from Wednesday on for five days. Its levels change for four weeks, and need nothing
// that the first 19 levels haven't taught.

// The path that runs, or else the next one, as a list for the game.
JSONArray announcedEvents(Database& database, std::int64_t now);

// For testers: a path begins now, in place of the week's.
void startEvent(Database& database, std::int64_t now);

// What has come to a player by `now`, whatever he did. Nobody can pay here, so a piggy bank that could be
// bought opens for nothing when its time is up.
void letTimePass(Player& player, std::int64_t now);

} // namespace backend
