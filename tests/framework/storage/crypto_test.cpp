/*
 * Checks password encryption in both directions against the openssl command line tool, then what
 * decoding makes of input it can't read. Comparing with the tool matters because a round trip
 * through encode and decode would also succeed if both strayed from the format in the same way.
 */
#include "framework/storage/crypto.h"

#include "engine/values/log.h"

#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>

namespace framework {
namespace {

// What the openssl tool makes of a text with the settings of Crypto.
std::string openssl(const std::string& options, const std::string& input) {
    // The input stands between single quotes in a shell command, so it must not contain one
    // itself.
    std::string command =
        "printf '%s' '" + input +
        "' | openssl enc -aes-256-cbc -md md5 -base64 -A -pass 'pass:hen & egg' " + options +
        " 2>/dev/null";
    std::string output;
    FILE* tool = popen(command.c_str(), "r");
    // The result stays an int until EOF is ruled out; as a char, the byte 0xFF could be taken for
    // the end.
    for (int unit = std::fgetc(tool); unit != EOF; unit = std::fgetc(tool)) {
        output += static_cast<char>(unit);
    }
    pclose(tool);
    return output;
}

TEST(Crypto, SpeaksTheFormatOfTheOpensslTool) {
    if (std::system("openssl version >/dev/null 2>&1") != 0) {
        GTEST_SKIP() << "the openssl tool isn't installed";
    }
    for (const std::string& text :
         {std::string("wheat"), std::string(5000, 'x'), std::string("é🌾")}) {
        EXPECT_EQ(openssl("-d", Crypto::encode(text, "hen & egg")), text);
        EXPECT_EQ(Crypto::decode(openssl("", text), "hen & egg"), text);
    }
}

TEST(Crypto, SaltsEachText) {
    // Even an empty text gives different results each time, because the salt is part of what is
    // stored and decoding reads it from there.
    std::string first = Crypto::encode("", "secret");
    std::string second = Crypto::encode("", "secret");
    EXPECT_NE(first, second);
    EXPECT_EQ(Crypto::decode(first, "secret"), "");
    EXPECT_EQ(Crypto::decode(second, "secret"), "");
}

TEST(Crypto, GivesNothingForWhatItCannotRead) {
    // Broken Base64 is logged, while input of an impossible length is refused silently.
    struct Case {
        std::string encoded;
        bool logged;
    };
    std::string good = Crypto::encode("wheat", "secret");
    for (const Case& c : std::initializer_list<Case>{
             {"", false},
             {"AAAAAAAAAAAAAAAAAAAAAA==", false}, // 16 bytes: a head without a text
             {"AAAAAAAAAAAAAAAAAAAAAAAA", false}, // not a whole block
             {"not Base64!", true},
             {good.substr(0, good.size() - 2) + "!!", true},
         }) {
        SCOPED_TRACE(c.encoded);
        LogCapture log;
        EXPECT_EQ(Crypto::decode(c.encoded, "secret"), std::nullopt);
        EXPECT_EQ(!log.lines().empty(), c.logged);
    }
    // By its padding alone, one wrong password in 256 would look right; of those, nearly none is text.
    LogCapture log;
    // Padding alone would let about 2000 / 256, or 8, wrong passwords through. The limit of 1
    // therefore holds only if the decoded bytes are also checked for being text.
    int accepted = 0;
    for (int i = 0; i < 2000; ++i) {
        accepted += Crypto::decode(good, "another" + std::to_string(i)).has_value();
    }
    EXPECT_LE(accepted, 1);
}

TEST(Crypto, KeepsBytesThatAreNoText) {
    // The length is given because the zero byte would otherwise end the string. 0xFF never occurs
    // in UTF-8, so decode refuses what decodeToBytes returns.
    std::string bytes("\xff\x00\xfe", 3);
    std::string encoded = Crypto::encode(bytes, "secret");
    EXPECT_EQ(Crypto::decodeToBytes(encoded, "secret"), bytes);
    LogCapture log;
    EXPECT_EQ(Crypto::decode(encoded, "secret"), std::nullopt);
    EXPECT_TRUE(log.has("wrong password"));
}

// The places of secured records are made with this hash, so a different result would leave stored
// records unfound.
TEST(Crypto, HashesToBase64) { EXPECT_EQ(Crypto::hash64("abc"), "qZk+NkcGgWq6PiVxeFDCbJzQ2J0="); }

} // namespace
} // namespace framework
