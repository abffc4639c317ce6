#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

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
    int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
