/*
 * Tests which addresses a device opens, how the desktop passes them on, and where it finds the
 * locale and the preferences. A scripted device records what it would open, while the desktop one
 * starts a real program found through PATH. The environment belongs to the whole process, so each
 * test that changes a variable restores or unsets it at its end.
 */
#include "engine/services/device.h"

#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

using namespace engine;

namespace {

class DeviceTest : public EngineTest {
public:
    DeviceTest() { std::filesystem::create_directories(folder); }
    ~DeviceTest() override { std::filesystem::remove_all(folder); }

    std::string folder = testing::TempDir() + "device_test";
    LogCapture log;
};

TEST_F(DeviceTest, OnlyAddressesOfPagesStoresAndAppsAreOpened) {
    ScriptedDevice device;
    for (const char* address : {"https://example.org/a?b=c", "HTTP://example.org",
                                "market://details?id=com.farm", "amzn://apps", "fb://page/1"}) {
        EXPECT_TRUE(device.openAddress(address)) << address;
        EXPECT_EQ(device.opened.back(), address);
    }
    device.opened.clear();
    // These have no scheme, a scheme that isn't allowed, or something before or after a good one:
    // a leading space, or a line break followed by an option.
    for (const char* address : {"", "http", "file:///etc/passwd", "javascript:alert(1)", "--help",
                                " http://example.org", "http://a\n--help"}) {
        EXPECT_FALSE(device.openAddress(address)) << address;
    }
    EXPECT_TRUE(device.opened.empty());
}

// A program in the place of the system's writes down what it is given.
TEST_F(DeviceTest, AnAddressReachesTheSystemAsOneArgument) {
    std::string program = folder + "/xdg-open";
    std::string seen = folder + "/seen";
    // printf repeats its format for each argument, so an address split in two would leave two
    // bars. The result is moved into place when complete, so the loop below can't read half of it.
    std::ofstream(program) << "#!/bin/sh\nprintf '%s|' \"$@\" > " << seen << ".new\nmv " << seen
                           << ".new " << seen << "\n";
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    std::string path = std::getenv("PATH");
    // The folder comes first, so this xdg-open is found before an installed one. The old PATH
    // stays behind it because the script needs mv.
    setenv("PATH", (folder + ":" + path).c_str(), 1);
    std::string address = "http://example.org/$(touch " + folder + "/x); 'a' \"b\" &c";
    ASSERT_TRUE(DesktopDevice().openAddress(address));
    for (int waits = 0; waits < 5000 && !std::filesystem::exists(seen); ++waits) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(DiskFiles().read(seen), address + "|");

    setenv("PATH", "/nowhere", 1);
    EXPECT_FALSE(DesktopDevice().openAddress(address));
    setenv("PATH", path.c_str(), 1);
}

TEST_F(DeviceTest, TheLocaleFollowsTheEnvironment) {
    struct Case {
        const char* all;
        const char* language;
        const char* region;
    };
    // The encoding after the dot is dropped, so pt_BR.UTF-8 gives pt and BR. C and POSIX name no
    // language and give en without a region.
    for (const Case& expected :
         {Case{"pt_BR.UTF-8", "pt", "BR"}, Case{"de", "de", ""}, Case{"zh_TW", "zh", "TW"},
          Case{"C.UTF-8", "en", ""}, Case{"POSIX", "en", ""}}) {
        setenv("LC_ALL", expected.all, 1);
        Locale locale = DesktopDevice().locale();
        EXPECT_EQ(locale.language, expected.language) << expected.all;
        EXPECT_EQ(locale.region, expected.region) << expected.all;
    }
    unsetenv("LC_ALL");
}

TEST_F(DeviceTest, ADesktopKeepsPreferencesAmongTheUsersData) {
    setenv("XDG_DATA_HOME", (folder + "/new").c_str(), 1);
    useDesktop("farm");
    platform().preferences->writeInt("lives", 3);
    platform().preferences->save();
    // The value leaves memory here, so what the second useDesktop finds must come from the saved
    // file.
    engine::resetProcess();
    EXPECT_FALSE(platform().preferences->has("lives"));
    useDesktop("farm");
    EXPECT_EQ(platform().preferences->readInt("lives"), 3);
    unsetenv("XDG_DATA_HOME");
}

} // namespace
