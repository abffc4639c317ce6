#pragma once

#include "bootstrap/fwd.h"

#include <cstddef>
#include <iosfwd>
#include <string>
#include <string_view>

namespace bootstrap {

// Large texts, stored or sent as a gzip file's bytes.
struct GzipCompression {
    static std::string Zip(std::string_view str);
    // A few bytes can hold a text that no memory holds: throws when it has more than `limit`, and when
    // the bytes are damaged or no gzip at all.
    static std::string Unzip(std::string_view bytes, std::size_t limit = 64 << 20);

    // All that is left in the one.
    static void CopyTo(std::istream& src, std::ostream& dest);
};

} // namespace bootstrap
