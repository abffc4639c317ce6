#pragma once

#include <string>
#include <string_view>

namespace framework {

// What the game is doing, in a few letters, for the watchdog that reports a frozen application.
struct AnrCheck {
    static void setMessage(std::string message);
    static const std::string& message();
    static bool& showDebug(); // also in the log

    // The capital letters of a name, or else its first four.
    static std::string shortenName(std::string_view name);
};

} // namespace framework
