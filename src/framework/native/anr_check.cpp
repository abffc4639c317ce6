/*
 * Keeps the current message and passes its beginning to a Java class, skipping empty and repeated
 * ones.
 */
#include "framework/native/anr_check.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/native/java_method.h"

#include <utility>

namespace framework {

namespace {

constexpr std::size_t MAX_LENGTH = 11; // that the watchdog takes

struct State {
    std::string message;
    bool showDebug = false;
};
ProcessValue<State> state;

} // namespace

void AnrCheck::setMessage(std::string message) {
    if (message.empty() || message == state->message) {
        return;
    }
    state->message = std::move(message);
    // The full text is kept and compared, so two messages that differ only after the 11th
    // character are both sent.
    JavaMethod::tryCall("com/quenlo/anrcheck/AnrCheck", "setMessage",
                        state->message.substr(0, MAX_LENGTH));
    if (state->showDebug) {
        logInfo("[AnrCheck] Message: " + state->message);
    }
}

const std::string& AnrCheck::message() { return state->message; }

bool& AnrCheck::showDebug() { return state->showDebug; }

// "LoadingScreen" gives "LS", "loading" gives "load", and a name without capitals that is shorter
// than four letters stays whole.
std::string AnrCheck::shortenName(std::string_view name) {
    std::string capitals;
    for (char letter : name) {
        if (letter >= 'A' && letter <= 'Z') {
            capitals += letter;
        }
    }
    return capitals.empty() ? std::string(name.substr(0, 4)) : capitals;
}

} // namespace framework
