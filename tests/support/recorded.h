#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <sstream>
#include <string>

// Compares a text with a file, whole, so that a change of any rule behind it is read by whoever makes it.
inline void expectRecorded(const std::string& file, const std::string& text) {
    if (std::getenv("REWRITE")) {
        std::ofstream(file) << text;
    }
    std::ostringstream expected;
    expected << std::ifstream(file).rdbuf();
    EXPECT_EQ(text, expected.str())
        << "If this is wanted: start it with REWRITE=1, look at what has "
           "changed in the file, and commit it.";
}
