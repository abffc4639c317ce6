#include "game/hub/trouble_mini_route.h"

#include "engine/services/files.h"
#include "engine/services/preferences.h"
#include "engine/values/log.h"
#include "framework/storage/key_value.h"
#include "game/player/game_config.h"
#include "game/scenes/messages/message_pop_up.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {
namespace {

class TroubleMiniRouteTest : public SceneTest {
public:
    // Whether something was said before the route went on.
    bool isToldSomething() {
        bool isDone = false;
        MiniRouteParams args;
        TroubleMiniRoute::miniRoute(scene(), args, [&] { isDone = true; });
        if (isDone) {
            return false;
        }
        click(shown<MessagePopUp>().object().findInChildren<CandyButton>()->object());
        arrive();
        EXPECT_TRUE(isDone);
        return true;
    }
};

TEST_F(TroubleMiniRouteTest, SaysOnceThatNothingCanBeSaved) {
    auto files = std::make_shared<MemoryFiles>();
    platform().preferences = std::make_shared<Preferences>(files, "preferences");
    KeyValue::writeInt("lives", 3);
    EXPECT_FALSE(isToldSomething());
    files->failAfter(0);
    KeyValue::writeInt("lives", 4);
    LogCapture log;
    EXPECT_TRUE(isToldSomething());
    EXPECT_FALSE(isToldSomething());
    EXPECT_TRUE(log.has("Preferences can't be saved"));
}

TEST_F(TroubleMiniRouteTest, SaysThatTheGamesOwnServerIsMissing) {
    GameConfig::setServer(std::nullopt); // played offline by choice
    EXPECT_FALSE(isToldSomething());
    GameConfig::setOwnServer(std::nullopt);
    EXPECT_TRUE(isToldSomething());
    EXPECT_FALSE(isToldSomething());

    // Later the disk is full, which matters more.
    auto files = std::make_shared<MemoryFiles>();
    platform().preferences = std::make_shared<Preferences>(files, "preferences");
    files->failAfter(0);
    KeyValue::writeInt("lives", 3);
    LogCapture log;
    EXPECT_TRUE(isToldSomething());
}

} // namespace
} // namespace game
