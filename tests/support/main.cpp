#include "engine/values/random.h"

#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

namespace {

// The same chance for each test, whichever ran before it.
class SameChance final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { engine::seedGlobalRandom(1); }
};

} // namespace

// Test programs run side by side, so each has its own folder behind testing::TempDir().
int main(int argumentCount, char** arguments) {
    std::string folder = std::filesystem::temp_directory_path() / "tests-XXXXXX";
    if (!mkdtemp(folder.data())) {
        std::perror(folder.c_str());
        return EXIT_FAILURE;
    }
    setenv("TMPDIR", folder.c_str(), true);
    setenv("TEST_TMPDIR", folder.c_str(), true);

    testing::InitGoogleMock(&argumentCount, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new SameChance());
    int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
