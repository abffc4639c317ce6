/*
 * Makes, reads and writes 16-byte identifiers; parse and toString share isGroupEnd, so they agree
 * on where hyphens stand.
 */
#include "engine/values/guid.h"

#include <charconv>
#include <stdexcept>

#include <unistd.h>

namespace engine {

namespace {

// True for the bytes that have a hyphen before them in grouped text.
bool isGroupEnd(std::size_t byte) { return byte == 4 || byte == 6 || byte == 8 || byte == 10; }

} // namespace

Guid Guid::make() {
    Guid made;
    if (getentropy(made.bytes.data(), made.bytes.size()) != 0) {
        throw std::runtime_error("the system gives no random bytes");
    }
    made.bytes[6] = (made.bytes[6] & 0x0f) | 0x40; // marks it as random
    // The top two bits become 10, so the fourth group starts with 8, 9, a or b.
    made.bytes[8] = (made.bytes[8] & 0x3f) | 0x80;
    return made;
}

Guid Guid::parse(std::string_view text) {
    if ((text.starts_with('{') && text.ends_with('}')) ||
        (text.starts_with('(') && text.ends_with(')'))) {
        text = text.substr(1, text.size() - 2);
    }
    // 32 digits and 4 hyphens make 36, so the length alone tells the form and bounds the reads
    // below.
    bool grouped = text.size() == 36;
    if (!grouped && text.size() != 32) {
        return Guid();
    }
    Guid parsed;
    const char* at = text.data();
    for (std::size_t byte = 0; byte < parsed.bytes.size(); ++byte, at += 2) {
        if (grouped && isGroupEnd(byte) && *at++ != '-') {
            return Guid();
        }
        auto [end, error] = std::from_chars(at, at + 2, parsed.bytes[byte], 16);
        // Both digits must be used: "1g" stops after one and is refused.
        if (error != std::errc() || end != at + 2) {
            return Guid();
        }
    }
    return parsed;
}

std::string Guid::toString() const {
    std::string text;
    for (std::size_t byte = 0; byte < bytes.size(); ++byte) {
        if (isGroupEnd(byte)) {
            text += '-';
        }
        text += "0123456789abcdef"[bytes[byte] >> 4];
        text += "0123456789abcdef"[bytes[byte] & 15];
    }
    return text;
}

} // namespace engine
