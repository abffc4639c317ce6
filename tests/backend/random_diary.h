#pragma once

#include "engine/frame/clock.h"

#include <fmt/format.h>

#include <string>
#include <vector>

namespace backend {

// What went wrong. Two of the same kind are the same fault.
struct Fault {
    std::string kind;
    std::string text;
};

// What somebody did and met in an evening, with the time of each.
class Diary {
public:
    void note(const std::string& text) {
        lines.push_back(fmt::format("{:8.2f} {}", engine::gameClock().realTime(), text));
    }
    // Ends the evening.
    [[noreturn]] void fail(const std::string& kind, const std::string& text = "") {
        note(fmt::format("FAULT {} {}", kind, text));
        throw Fault{kind, text};
    }

    std::vector<std::string> lines;
};

} // namespace backend
