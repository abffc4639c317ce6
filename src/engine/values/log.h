#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// The log may be written from any thread.
void log(LogLevel level, std::string_view text);
inline void logInfo(std::string_view text) { log(LogLevel::Info, text); }
inline void logWarning(std::string_view text) { log(LogLevel::Warning, text); }
inline void logError(std::string_view text) { log(LogLevel::Error, text); }
// A failure that was caught so that the rest can go on.
void logFailure(const std::exception& failure);
void logFailure(const std::exception_ptr& failure);
std::string describe(const std::exception_ptr& failure);
// Makes the call. If it fails, the log tells of it and everything else goes on.
template <class Call> void attempt(Call&& call) {
    try {
        call();
    } catch (...) {
        logFailure(std::current_exception());
    }
}

// While it lives, the log's lines are kept here instead of being printed.
class LogCapture {
public:
    struct Line {
        LogLevel level;
        std::string text;
    };

    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    std::vector<Line> lines() const;
    // How many lines contain the text.
    int count(std::string_view part) const;
    bool has(std::string_view part) const { return count(part) > 0; }
    void clear();

private:
    friend void log(LogLevel level, std::string_view text);
    std::vector<Line> lines_;
    LogCapture* outer_;
};

} // namespace engine
