#pragma once

#include "engine/values/text.h"
#include "framework/fwd.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace framework {

// The text cipher of stored records and of what players send each other: AES-256-CBC in the salted
// format of the openssl tool, as one line of Base64. The tool reads and writes the same with
//   openssl enc -aes-256-cbc -md md5 -base64 -A [-d] -pass pass:PASSWORD
// Nothing here keeps state, so any thread may call it.
class Crypto {
public:
    static constexpr std::string_view AES_PREFIX = "Salted__";
    static constexpr int AES_KEY_SIZE = 32;
    static constexpr int AES_IV_SIZE = 16;

    struct EncodeParams {
        std::array<std::uint8_t, AES_IV_SIZE> IV;
        std::array<std::uint8_t, AES_KEY_SIZE> Key;
    };

    // Takes any bytes. The same ones differ each time, by a fresh salt.
    static std::string encode(std::string_view text, std::string_view password);
    // Nothing when the password is wrong, or this was never encoded, or what was is no UTF-8.
    static OptionalText decode(std::string_view encoded, std::string_view password);
    // For what is no text. One wrong password in 256 gives other bytes instead of nothing.
    static std::optional<std::string> decodeToBytes(std::string_view encoded,
                                                    std::string_view password);
    static EncodeParams deriveKey(std::string_view password, std::string_view salt);

    // The SHA-1 digest of the text in Base64: 28 characters.
    static std::string hash64(std::string_view text);
    static std::string toBase64(std::string_view data);
};

} // namespace framework
