#include "game/player/game_config.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "support/engine_test.h"

namespace game {
namespace {

class GameConfigTest : public EngineTest {};

TEST_F(GameConfigTest, OneGivenServerServesAllThreePurposes) {
    platform().resources->replace("settings.json", R"({"apiHost":"farm.test"})");
    ASSERT_TRUE(GameConfig::setServer("http://127.0.0.1:4000/"));
    EXPECT_EQ(GameConfig::ApiUrl(), "http://127.0.0.1:4000/m3/farm/api/g/farm");
    EXPECT_EQ(GameConfig::NotificationApiUrl(), "http://127.0.0.1:4000/m3/pushserver/g/farm");
    EXPECT_EQ(GameConfig::LevelAnalyticsApiUrl(),
              "http://127.0.0.1:4000/m3/levelanalytics/api/g/farm");
    // Invited friends can't reach it.
    EXPECT_EQ(GameConfig::NativeInviteUrl(), "https://farm.test/m3/farm/api/g/farm/invite");
}

TEST_F(GameConfigTest, OnlyThisMachineIsAskedWithoutEncryption) {
    struct Case {
        const char* address;
        bool isTaken;
    };
    for (const Case& c : {
             Case{"https://farm.test", true},
             Case{"http://localhost:80", true},
             Case{"http://[::1]:4000", true},
             Case{"http://farm.test", false},
             Case{"http://127.0.0.1.farm.test", false},
             Case{"http://127.0.0.1:80@farm.test", false},
             Case{"ftp://127.0.0.1", false},
             Case{"https://", false},
             Case{"", false},
         }) {
        EXPECT_EQ(GameConfig::setServer(c.address), c.isTaken) << c.address;
    }
}

} // namespace
} // namespace game
