#pragma once

#include <cstdint>

namespace game {

// What the server must know as well.
struct PiggyEventRules {
    static constexpr std::int64_t PIGGY_EVENT_DURATION = 388'800'000;
    static constexpr std::int64_t PIGGY_EVENT_INTERVAL = 648'000'000; // from an end to a start
    static constexpr int PIGGY_EVENT_LAST_TRANSACTIONS_CHECK = 5;
    static constexpr int PIGGY_EVENT_LAST_TRANSACTIONS_MAX_LIMIT = 10; // for whom pays little
    static constexpr int PIGGY_EVENT_MIN_REMAINING_LEVELS = 20;
    static constexpr int PIGGY_BANK_MIN_COINS = 7'000;
    static constexpr int PIGGY_BANK_MAX_COINS = 12'000;
    static constexpr int PIGGY_BANK_MIN_PER_LEVEL = 400;
    static constexpr int PIGGY_BANK_MAX_PER_LEVEL = 500;

    // It was paid for, and waits to be opened.
    static constexpr bool canBeOpened(int pass, int coins) {
        return pass > 0 && coins >= PIGGY_BANK_MIN_COINS;
    }
};

} // namespace game
