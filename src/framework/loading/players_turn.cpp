/*
 * Counts the living objects and times the stretch from the first to the last, so overlapping ones
 * are not added twice.
 */
#include "framework/loading/players_turn.h"

#include "engine/frame/clock.h"
#include "engine/values/process_value.h"

namespace framework {

namespace {

struct Turns {
    int now = 0;
    double start = 0;
    double seconds = 0;
};
ProcessValue<Turns> turns;

} // namespace

PlayersTurn::PlayersTurn() {
    if (turns->now++ == 0) {
        turns->start = gameClock().realTime();
    }
}

PlayersTurn::~PlayersTurn() {
    // Lives from 0 to 5 and from 3 to 8 seconds add 8, not 10.
    if (--turns->now == 0) {
        turns->seconds += gameClock().realTime() - turns->start;
    }
}

bool PlayersTurn::isNow() { return turns->now > 0; }

double PlayersTurn::secondsSoFar() { return turns->seconds; }

} // namespace framework
