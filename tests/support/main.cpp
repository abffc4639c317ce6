#include "engine/values/log.h"
#include "engine/values/random.h"

#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>
#include <optional>
#include <vector>

namespace {

// The same chance for each test, whichever ran before it.
class SameChance final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { engine::seedGlobalRandom(1); }
};

// An error that nobody expects fails the test. One that provokes an error keeps it in a LogCapture of
// its own, and so says which.
class NoErrors final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { log_.emplace(); }
    void OnTestEnd(const testing::TestInfo&) override {
        std::vector<engine::LogCapture::Line> lines = log_->lines();
        log_.reset();
        for (const auto& [level, text] : lines) {
            engine::log(level, text);
            if (level == engine::LogLevel::Error) {
                ADD_FAILURE() << "unexpected error: " << text;
            }
        }
    }
    std::optional<engine::LogCapture> log_;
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
    testing::UnitTest::GetInstance()->listeners().Append(new NoErrors());
    int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
