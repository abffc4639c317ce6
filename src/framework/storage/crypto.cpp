/*
 * Encrypts text under a password into one line of Base64 and turns it back. encode draws a salt,
 * puts prefix and salt in front and lets runCipher append the ciphertext; decodeToBytes cuts the
 * same layout apart and runs the cipher the other way, and decode adds a test for UTF-8. Both
 * directions derive key and IV from password and salt, so neither is written out. Helpers report
 * failure by throwing through check: decoding turns that into an empty result, while encode lets
 * it reach the caller.
 */
#include "framework/storage/crypto.h"

#include "engine/values/log.h"
#include "engine/values/utf8.h"

#include <memory>
#include <stdexcept>

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace framework {

namespace {

constexpr std::size_t saltSize = 8;
// 8 bytes of prefix and 8 of salt make 16, exactly one block, so a whole record is a multiple of
// blockSize as well.
constexpr std::size_t headSize = Crypto::AES_PREFIX.size() + saltSize;
constexpr std::size_t blockSize = 16;

const std::uint8_t* bytes(std::string_view text) {
    return reinterpret_cast<const std::uint8_t*>(text.data());
}
std::uint8_t* bytes(std::string& text) { return reinterpret_cast<std::uint8_t*>(text.data()); }

void check(bool succeeded, const char* what) {
    if (!succeeded) {
        throw std::runtime_error(std::string("Crypto: ") + what);
    }
}

// Found once: looking them up takes longer than the short texts that a journal has by the thousand.
const EVP_CIPHER* aes() {
    static const EVP_CIPHER* const found = EVP_CIPHER_fetch(nullptr, "AES-256-CBC", nullptr);
    return found;
}
const EVP_MD* md5() {
    static const EVP_MD* const found = EVP_MD_fetch(nullptr, "MD5", nullptr);
    return found;
}

std::string fromBase64(std::string_view text) {
    // Every 4 characters give 3 bytes, with 3 to spare: 28 characters need 21 and get 24.
    std::string data(text.size() / 4 * 3 + 3, '\0');
    int size = EVP_DecodeBlock(bytes(data), bytes(text), static_cast<int>(text.size()));
    check(size >= 0, "this is no Base64");
    // The padding was decoded as zeros.
    std::string_view end = text.substr(0, text.find_last_not_of(" \t\r\n") + 1);
    // Blanks at the end were cut first, or they would hide the padding. "QQ==" decodes to 3 bytes,
    // of which 1 stays.
    auto padding = static_cast<std::size_t>(end.ends_with("==") ? 2 : end.ends_with('=') ? 1 : 0);
    data.resize(static_cast<std::size_t>(size) - padding);
    return data;
}

// Encrypts or decrypts `data`; `result` receives the outcome from its byte `at` on.
void runCipher(bool encrypts, std::string_view salt, std::string_view data,
               std::string_view password, std::string& result, std::size_t at) {
    Crypto::EncodeParams derived = Crypto::deriveKey(password, salt);
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                           EVP_CIPHER_CTX_free);
    check(cipher && EVP_CipherInit_ex(cipher.get(), aes(), nullptr, derived.Key.data(),
                                      derived.IV.data(), encrypts),
          "no cipher");
    // Padding adds 1 to 16 bytes, so 16 bytes of text become 32: hence the extra block. Resizing
    // may move the buffer, so `salt` and `data` must not point into `result`.
    result.resize(at + data.size() + blockSize);
    int size = 0;
    int lastSize = 0;
    // The final step checks the padding when decrypting, which is where a wrong key mostly shows.
    check(EVP_CipherUpdate(cipher.get(), bytes(result) + at, &size, bytes(data),
                           static_cast<int>(data.size())) &&
              EVP_CipherFinal_ex(cipher.get(), bytes(result) + at + size, &lastSize),
          "wrong password or damaged text");
    result.resize(at + static_cast<std::size_t>(size + lastSize));
}

} // namespace

std::string Crypto::encode(std::string_view text, std::string_view password) {
    std::string salt(saltSize, '\0');
    check(RAND_bytes(bytes(salt), saltSize) == 1, "no random bytes");
    std::string data = std::string(AES_PREFIX) + salt;
    runCipher(true, salt, text, password, data, headSize);
    return toBase64(data);
}

OptionalText Crypto::decode(std::string_view encoded, std::string_view password) {
    OptionalText text = decodeToBytes(encoded, password);
    // The cipher itself takes one wrong password in 256 for the right one.
    if (text && !isUtf8(*text)) {
        logError("Crypto: wrong password");
        return std::nullopt;
    }
    return text;
}

std::optional<std::string> Crypto::decodeToBytes(std::string_view encoded,
                                                 std::string_view password) {
    try {
        std::string data = fromBase64(encoded);
        // Even an empty text is padded to a full block, so the shortest record has 32 bytes.
        if (data.size() <= headSize || data.size() % blockSize != 0) {
            return std::nullopt;
        }
        std::string_view salt = std::string_view(data).substr(AES_PREFIX.size(), saltSize);
        std::string plain;
        runCipher(false, salt, std::string_view(data).substr(headSize), password, plain, 0);
        return plain;
    } catch (const std::exception& failure) {
        logFailure(failure);
        return std::nullopt;
    }
}

Crypto::EncodeParams Crypto::deriveKey(std::string_view password, std::string_view salt) {
    EncodeParams derived;
    // EVP_BytesToKey takes no salt length and reads 8 bytes, so a shorter salt would be read past
    // its end.
    check(salt.size() == saltSize, "a salt has 8 bytes");
    // Returns the key's length, or 0 on failure. MD5 gives 16 bytes at a time, so three chained
    // digests fill the 32 of the key and the 16 of the IV.
    check(EVP_BytesToKey(aes(), md5(), bytes(salt), bytes(password),
                         static_cast<int>(password.size()), 1, derived.Key.data(),
                         derived.IV.data()) == AES_KEY_SIZE,
          "no key");
    return derived;
}

std::string Crypto::hash64(std::string_view text) {
    std::string digest(EVP_MAX_MD_SIZE, '\0');
    unsigned size = 0;
    check(EVP_Digest(text.data(), text.size(), bytes(digest), &size, EVP_sha1(), nullptr),
          "no digest");
    return toBase64(std::string_view(digest).substr(0, size));
}

std::string Crypto::toBase64(std::string_view data) {
    // Each begun group of 3 bytes takes 4 characters: 20 bytes give 28, none give none.
    std::string text((data.size() + 2) / 3 * 4 + 1, '\0'); // it ends what it writes with a zero
    EVP_EncodeBlock(bytes(text), bytes(data), static_cast<int>(data.size()));
    text.pop_back();
    return text;
}

} // namespace framework
