/*
 * Tests that preferences survive restarts, failed saves and damaged files, and that the disk files
 * beneath them report errors and keep their access rights. Most tests run on files in memory that
 * outlive the preferences opened on them, so opening again stands for a new process. The
 * preferences live in a main file and a ".last" file with an earlier good state, and the tests
 * damage one or both to see which state comes back.
 */
#include "engine/services/preferences.h"

#include "engine/services/files.h"
#include "engine/values/log.h"

#include <filesystem>
#include <limits>

#include <gtest/gtest.h>
#include <sys/stat.h>

using namespace engine;

namespace {

const std::string path = "folder/preferences";

class PreferencesTest : public testing::Test {
public:
    // Each call reads the shared files afresh, so it sees what was saved and nothing that another
    // instance merely holds in memory.
    Preferences open() { return Preferences(files, path); }

    std::shared_ptr<MemoryFiles> files = std::make_shared<MemoryFiles>();
    LogCapture log;
};

TEST_F(PreferencesTest, EveryKindOfValueSurvivesARestart) {
    Preferences written = open();
    written.writeInt("least", std::numeric_limits<int>::min());
    written.writeFloat("volume", 0.1f);
    written.writeText("name", "Ünï \"x\"\n\x01");
    written.writeText("empty", "");
    written.writeInt("gone", 1);
    written.remove("gone");
    EXPECT_TRUE(written.save());

    Preferences read = open();
    EXPECT_EQ(read.readInt("least"), std::numeric_limits<int>::min());
    EXPECT_EQ(read.readFloat("volume"), 0.1f);
    EXPECT_EQ(read.readText("name"), "Ünï \"x\"\n\x01");
    EXPECT_EQ(read.readText("empty"), "");
    EXPECT_FALSE(read.has("gone"));
    // A value asked for as another kind counts as missing; it is not converted.
    EXPECT_EQ(read.readInt("name"), std::nullopt);
    EXPECT_EQ(read.readText("least"), std::nullopt);
}

TEST_F(PreferencesTest, ChangesWithoutASaveAreNotOnTheDisk) {
    open().writeInt("lives", 3);
    EXPECT_FALSE(open().has("lives"));
}

// The disk fails, or the process ends, at each moment of a save.
TEST_F(PreferencesTest, AnInterruptedSaveLeavesTheOldOrTheNewState) {
    int changes = 0;
    // Each round lets one more change to the files succeed before they fail. The loop ends with
    // the first round in which the whole save gets through, so every earlier point of failure has
    // been tried.
    for (bool saved = false; !saved; ++changes) {
        *files = MemoryFiles();
        Preferences preferences = open();
        // Two saves give both files a content, so the third one has an old main file and an old
        // last file to deal with.
        for (int state : {1, 2}) {
            preferences.writeInt("state", state);
            ASSERT_TRUE(preferences.save());
        }
        preferences.writeInt("state", 3);
        files->failAfter(changes);
        saved = preferences.save();
        files->workAgain();

        int read = open().readInt("state").value_or(0);
        // A failed save may leave 2 or already 3, but a save that reported success must leave 3.
        EXPECT_TRUE(read == 3 || (read == 2 && !saved)) << read << " after " << changes;
        // The same process goes on, and so does the next one.
        EXPECT_TRUE(preferences.save());
        EXPECT_EQ(open().readInt("state"), 3);
        // With the main file emptied, the value can only come from the other file. Anything from 1
        // up shows that a good state was still there to fall back on.
        files->write(path, "");
        EXPECT_GE(open().readInt("state").value_or(0), 1) << "after " << changes << " changes";
    }
    EXPECT_GT(changes, 3);
}

TEST_F(PreferencesTest, WhatOnlyCantBeReadStaysInItsPlace) {
    std::string folder = std::filesystem::temp_directory_path() / "unreadable";
    std::filesystem::create_directories(folder); // which can't be read as a file, whoever asks
    // Only a missing file may count as having no preferences. An error in reading is thrown on, or
    // the next save would replace data that is merely out of reach.
    EXPECT_THROW(Preferences(std::make_shared<DiskFiles>(), folder), std::system_error);
    EXPECT_TRUE(std::filesystem::exists(folder));
}

TEST_F(PreferencesTest, ADamagedFileNeverReplacesTheLastGoodOne) {
    Preferences preferences = open();
    for (int state : {1, 2}) {
        preferences.writeInt("state", state);
        preferences.save();
    }
    std::string good = *files->read(path);
    std::string flipped = good;
    // One bit changes and the length stays, so the damage shows only if the content itself is
    // checked.
    flipped[flipped.size() - 2] ^= 1;
    for (const std::string& damaged : {std::string(), good.substr(0, good.size() - 1),
                                       std::string(good.size(), '\0'), flipped}) {
        files->write(path, damaged);
        Preferences restored = open();
        // State 2 was in the damaged file, so the state of the save before it comes back.
        EXPECT_EQ(restored.readInt("state"), 1);
        EXPECT_TRUE(log.has("Preferences are damaged: " + path));

        restored.writeInt("state", 1);
        restored.save();
        // The save just made must not have moved the damaged content over the last good file.
        // Damaging the main file once more shows that 1 can still be restored.
        files->write(path, damaged);
        EXPECT_EQ(open().readInt("state"), 1);
    }
}

TEST_F(PreferencesTest, WhenBothFilesAreDamagedTheyAreKeptAside) {
    files->write(path, "newest");
    files->write(path + ".last", "last");
    // With nothing good left the preferences start empty, but both contents are moved to names of
    // their own before a save could overwrite them.
    Preferences empty = open();
    EXPECT_FALSE(empty.has("state"));
    EXPECT_EQ(files->read(path + ".damaged"), "newest");
    EXPECT_EQ(files->read(path + ".last.damaged"), "last");
    EXPECT_TRUE(log.has(path + ".last.damaged"));

    empty.writeInt("state", 1);
    EXPECT_TRUE(empty.save());
    EXPECT_EQ(open().readInt("state"), 1);
}

TEST(DiskFilesTest, WhatIsWrittenIsForThisUserOnly) {
    std::string folder = testing::TempDir() + "disk_files_test";
    std::filesystem::remove_all(folder);
    DiskFiles files;
    files.createFolder(folder);
    EXPECT_TRUE(files.isFolder(folder));
    // One level is created at a time, so a missing parent is an error.
    EXPECT_THROW(files.createFolder(folder + "/a/b"), std::system_error);

    std::string file = folder + "/file";
    EXPECT_EQ(files.read(file), std::nullopt);
    EXPECT_THROW(files.read(folder), std::system_error);
    EXPECT_THROW(files.rename(file, file + "2"), std::system_error);

    files.write(file, "old");
    // The rights are widened first, so the next write has to narrow those of an existing file to
    // 0600. The mask 0777 below leaves out the bits for the kind of file.
    chmod(file.c_str(), 0644);
    std::string content(100'000, 'x');
    files.write(file, content);
    struct stat found;
    ASSERT_EQ(stat(file.c_str(), &found), 0);
    EXPECT_EQ(found.st_mode & 0777, 0600u);
    EXPECT_EQ(files.read(file), content);

    replaceFile(files, file, "new");
    EXPECT_EQ(files.read(file), "new");
    files.remove(file);
    // Removing a file that is already gone is no error.
    files.remove(file);
    EXPECT_FALSE(files.exists(file));
    std::filesystem::remove_all(folder);
}

} // namespace
