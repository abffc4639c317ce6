/*
 * Logs a failed condition as an error and returns, so the code after a check still runs with the
 * condition false.
 */
#include "match3/board/model/assertion.h"

#include "engine/values/log.h"

#include <fmt/format.h>

namespace match3 {

void Assert::reportAssert(std::string_view message) {
    engine::logError(fmt::format("Assertion Failed: {}", message));
}

void Assert::that(bool condition, std::string_view message) {
    if (condition) {
        return;
    }
    if (message.empty()) {
        engine::logError("Assertion Failed");
    } else {
        reportAssert(message);
    }
}

} // namespace match3
