/*
 * Checks the choice of a folder that keeps files and whether names in it may contain an equal
 * sign. Both are found out by trying, and failAfter decides how many changes to the files succeed
 * before the rest fail.
 */
#include "framework/storage/persistant_path.h"

#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

namespace framework {
namespace {

class PersistantPathTest : public EngineTest {
public:
    PersistantPathTest() {
        platform().files = files;
        platform().dataFolder = "data";
    }
    std::shared_ptr<MemoryFiles> files = std::make_shared<MemoryFiles>();
    LogCapture log;
};

TEST_F(PersistantPathTest, IsTriedOutOnce) {
    files->createFolder("data");
    EXPECT_EQ(PersistantPath::persistantFolder(), "data");
    log.clear();
    // From here each change fails, so the same answers can only be remembered ones.
    files->failAfter(0);
    EXPECT_EQ(PersistantPath::persistantFolder(), "data");
    EXPECT_TRUE(PersistantPath::isAllowedEqualSign());
    EXPECT_TRUE(log.lines().empty());
}

TEST_F(PersistantPathTest, IsNothingWithoutAFolderThatKeepsFiles) {
    EXPECT_EQ(PersistantPath::persistantFolder(), std::nullopt);
    // Without the reset, the answer remembered from the missing folder would hide the second
    // trial.
    engine::resetProcess();
    platform().files = files;
    files->createFolder("data");
    files->failAfter(0);
    EXPECT_EQ(PersistantPath::persistantFolder(), std::nullopt);
}

TEST_F(PersistantPathTest, MayRefuseTheEqualSign) {
    files->createFolder("data");
    // One change is enough for the folder to pass; the trial of the equal sign comes later and
    // fails.
    files->failAfter(1);
    EXPECT_EQ(PersistantPath::persistantFolder(), "data");
    EXPECT_FALSE(PersistantPath::isAllowedEqualSign());
}

} // namespace
} // namespace framework
