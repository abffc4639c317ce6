/*
 * Zips texts and unzips them again, with and without a size limit, then checks that damaged or
 * oversized data throws instead of returning a wrong text.
 */
#include "bootstrap/utilities/gzip_compression.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace bootstrap {
namespace {

TEST(GzipCompressionTest, ATextComesBackAsItWas) {
    // Nothing, several bytes per character, a long run and a zero byte inside; the last needs its
    // length, as a literal would end at the zero.
    for (const std::string& text : {std::string(), std::string("Grüße, 農場 🍅"),
                                    std::string(100'000, 'a') + "\n", std::string("a\0b", 3)}) {
        std::string zipped = GzipCompression::Zip(text);
        // The two magic bytes of gzip, then 8 for deflate.
        EXPECT_EQ(zipped.substr(0, 3), "\x1f\x8b\x08");
        EXPECT_EQ(GzipCompression::Unzip(zipped), text);
        EXPECT_EQ(GzipCompression::Unzip(zipped, text.size()), text);
        EXPECT_LT(zipped.size(), 1'000u);
    }
}

TEST(GzipCompressionTest, WhatIsDamagedOrTooLargeFails) {
    std::string zipped = GzipCompression::Zip(std::string(100'000, 'a'));
    // The limit is inclusive: the exact size passes in the test above, one byte less throws.
    EXPECT_THROW(GzipCompression::Unzip(zipped, 99'999), std::length_error);
    EXPECT_THROW(GzipCompression::Unzip(zipped.substr(0, zipped.size() - 1)), std::runtime_error);
    EXPECT_THROW(GzipCompression::Unzip("a farm"), std::runtime_error);
    EXPECT_THROW(GzipCompression::Unzip(""), std::runtime_error);
    zipped[zipped.size() / 2] ^= 1;
    EXPECT_THROW(GzipCompression::Unzip(zipped), std::runtime_error);
}

} // namespace
} // namespace bootstrap
