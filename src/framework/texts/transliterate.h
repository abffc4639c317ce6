#pragma once

#include "framework/fwd.h"

#include <string>
#include <string_view>

namespace framework {

struct Transliterate {
    // Accented Latin, Greek and Cyrillic letters in plain Latin ones, so that a friend is found by
    // whoever can't type the name. Everything else stays.
    static std::string transliterate(std::string_view s);
};

} // namespace framework
