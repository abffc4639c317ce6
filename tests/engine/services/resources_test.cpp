/*
 * Tests how resources are found by name, listed, loaded in the background and replaced in memory.
 * A small tree of real files is built for each test, with a secret just outside the resource
 * folder to show that no name leads there. Texts are named without their ending, while read, list
 * and replace take file names as they are.
 */
#include "engine/services/resources.h"

#include "engine/values/log.h"
#include "support/engine_test.h"

#include <filesystem>
#include <fstream>

using namespace engine;

namespace {

class ResourcesTest : public EngineTest {
public:
    ResourcesTest() {
        // An earlier run that broke off may have left files here, and they would show up in the
        // lists.
        std::filesystem::remove_all(root);
        std::filesystem::create_directories(root + "/resources/levels/easy");
        std::ofstream(root + "/secret.json") << "secret";
        std::ofstream(root + "/resources/rules.json") << "{}";
        std::ofstream(root + "/resources/levels/easy/1.json") << "one";
    }
    ~ResourcesTest() override { std::filesystem::remove_all(root); }

    // The order matters: resources is built from root, so root has to be declared first.
    std::string root = testing::TempDir() + "resources_test";
    std::shared_ptr<Resources> resources = std::make_shared<Resources>(root + "/resources");
};

TEST_F(ResourcesTest, TextsAreFoundByNameWithinTheFolderOnly) {
    EXPECT_EQ(resources->readText("rules"), "{}");
    EXPECT_EQ(resources->readText("levels/easy/1"), "one");
    // Besides a missing file these are ways out of the folder, by dots or by a full path, and
    // names that stand for a folder. All of them count as not found.
    for (const std::string& name :
         {std::string("missing"), std::string("../secret"), std::string("levels/../../secret"),
          root + "/secret", std::string("levels/easy"), std::string()}) {
        EXPECT_EQ(resources->readText(name), std::nullopt) << name;
    }
    LogCapture log;
    EXPECT_EQ(resources->read("levels"), std::nullopt);
    EXPECT_TRUE(log.has("Is a directory"));
}

TEST_F(ResourcesTest, WhatIsMadeByHandReplacesWhatTheBuildHasDrawn) {
    std::filesystem::create_directories(root + "/build/dev/drawn/sprites");
    std::ofstream(root + "/build/dev/drawn/sprites/cow.svg") << "drawn";
    std::ofstream(root + "/build/dev/drawn/rules.json") << "drawn";
    // The folders are worked out from the path of the program. rules.json lies in both, and the
    // one from resources wins; cow.svg was only drawn, so it comes from the build.
    Resources both(Resources::foldersOf(root + "/build/dev/game"));
    EXPECT_EQ(both.read("sprites/cow.svg"), "drawn");
    EXPECT_EQ(both.readText("rules"), "{}");
    EXPECT_EQ(both.list("sprites"), std::vector<std::string>{"sprites/cow.svg"});
}

TEST_F(ResourcesTest, LoadingReadsOnThePool) {
    Task<OptionalText> rules = resources->loadText("rules");
    Task<OptionalText> missing = resources->loadText("missing");
    // Nothing is done before settle() lets the pool and the tasks finish, even for a file this
    // small.
    EXPECT_FALSE(rules.isDone());
    settle();
    EXPECT_EQ(rules.result(), "{}");
    EXPECT_EQ(missing.result(), std::nullopt);
}

TEST_F(ResourcesTest, ReplacedFilesStandForThoseOfTheFolder) {
    resources->replace("levels/new.json", "new");
    resources->replace("levels/easy/1.json", "other");
    EXPECT_EQ(resources->readText("levels/easy/1"), "other");
    // A file that is both on the disk and replaced is listed once, and one that was only replaced
    // is listed too.
    EXPECT_EQ(resources->list("levels"),
              (std::vector<std::string>{"levels/easy/1.json", "levels/new.json"}));
    EXPECT_TRUE(resources->list("..").empty());
}

} // namespace
