/*
 * Hashes text in one call to OpenSSL and writes the digest as Base64.
 */
#include "framework/core/crypto.h"

#include <openssl/evp.h>

namespace framework {

std::string Crypto::hash64(std::string_view text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), digest, &size, EVP_sha1(), nullptr);
    // 20 digest bytes become 28 characters and a closing zero, which the returned length leaves
    // out.
    unsigned char base64[64];
    int length = EVP_EncodeBlock(base64, digest, static_cast<int>(size));
    return std::string(reinterpret_cast<char*>(base64), static_cast<std::size_t>(length));
}

} // namespace framework
