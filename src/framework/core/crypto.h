#pragma once

#include "framework/fwd.h"

#include <string>
#include <string_view>

namespace framework {

class Crypto {
public:
    // The SHA-1 digest of the text in Base64: 28 characters.
    static std::string hash64(std::string_view text);
};

} // namespace framework
