#include "game/online/anr_check.h"

#include "engine/values/process_value.h"

#include <utility>

namespace game {

namespace {

engine::ProcessValue<std::string> current;

} // namespace

void AnrCheck::setMessage(std::string message) {
    if (!message.empty()) {
        *current = std::move(message);
    }
}

const std::string& AnrCheck::message() { return *current; }

std::string AnrCheck::shortenName(std::string_view name) {
    std::string capitals;
    for (char letter : name) {
        if (letter >= 'A' && letter <= 'Z') {
            capitals += letter;
        }
    }
    return capitals.empty() ? std::string(name.substr(0, 4)) : capitals;
}

} // namespace game
