#include "engine/values/own_json.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

namespace {

// The game itself takes the last value of a key, and an empty record for a text that is broken.
TEST(ResourcesTest, NoTextHoldsAKeyTwice) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator("resources")) {
        if (entry.path().extension() == ".json") {
            std::ifstream file(entry.path());
            std::string text(std::istreambuf_iterator<char>(file), {});
            EXPECT_NO_THROW(engine::parseOwnJson(text)) << entry.path();
        }
    }
}

} // namespace
