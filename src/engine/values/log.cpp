/*
 * Prints log lines to stderr or, while a LogCapture lives, stores them in the newest one. One
 * mutex guards the pointer to that capture and the lines of them all. Captures nest through
 * outer_, so they must end in the reverse order of their making.
 */
#include "engine/values/log.h"

#include <fmt/chrono.h>

#include <cstdio>
#include <ctime>
#include <mutex>

namespace engine {

namespace {

std::mutex mutex;
LogCapture* capture = nullptr;

} // namespace

void log(LogLevel level, std::string_view text) {
    std::lock_guard lock(mutex);
    if (capture) {
        // A captured line carries neither time nor mark; its level is kept beside the text.
        capture->lines_.push_back({level, std::string(text)});
        return;
    }
    const char* mark = level == LogLevel::Error     ? "ERROR "
                       : level == LogLevel::Warning ? "WARNING "
                                                    : "";
    std::string line =
        fmt::format("{:%F %T} {}{}\n", fmt::localtime(std::time(nullptr)), mark, text);
    std::fputs(line.c_str(), stderr); // a full disk or a closed terminal stops nobody
}

// Rethrowing is how the exception inside the pointer can be looked at, so the pointer must not be
// null.
std::string describe(const std::exception_ptr& failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown failure";
    }
}

void logFailure(const std::exception& failure) { logError(failure.what()); }

void logFailure(const std::exception_ptr& failure) { logError(describe(failure)); }

LogCapture::LogCapture() {
    std::lock_guard lock(mutex);
    outer_ = capture;
    capture = this;
}

LogCapture::~LogCapture() {
    std::lock_guard lock(mutex);
    capture = outer_;
}

std::vector<LogCapture::Line> LogCapture::lines() const {
    std::lock_guard lock(mutex);
    return lines_;
}

int LogCapture::count(std::string_view part) const {
    std::lock_guard lock(mutex);
    int found = 0;
    for (const Line& line : lines_) {
        // Adds 0 or 1, so a line that contains the part twice still counts once.
        found += line.text.find(part) != std::string::npos;
    }
    return found;
}

void LogCapture::clear() {
    std::lock_guard lock(mutex);
    lines_.clear();
}

} // namespace engine
