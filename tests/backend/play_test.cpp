// Somebody plays the game from its first start, with nothing but presses. After each level the game ends,
// every other time without warning.
#include "backend/played_game.h"
#include "engine/drawing/screen.h"
#include "framework/texts/translation.h"
#include "game/board_view/mouse_input.h"
#include "game/boosters/booster_button.h"
#include "game/boosters/booster_manager.h"
#include "game/boosters/buy_booster_pop_up.h"
#include "game/level/level_pop_up.h"
#include "game/player/rewarded_video_action.h"
#include "game/scenes/loading_scene.h"
#include "match3/board/host/animation_interface.h"
#include "support/long_run.h"

namespace backend {
namespace {

class PlayTest : public PlayedGame {
public:
    void playLevels(std::size_t levels, std::size_t tasks) {
        constexpr Vec2 windows[]{{1280, 720}, {1024, 768}, {2560, 1080}, {1920, 1080}};
        for (std::size_t level = 1; level <= levels; ++level) {
            if (level == 5) {
                changeLanguage();
            } else if (level == 6) {
                leaveLevel();
            } else if (level == 8) {
                loseAllLives();
            } else if (level == 14) {
                buyBooster();
            }
            playOn(chance.below(60));
            screen().resize(windows[level % std::size(windows)]);
            if (!playUntil([&] { return record().level.size() >= level; })) {
                return;
            }
            if (level % 2 == 0) {
                endAndGoOn();
            } else {
                playOn(chance.below(40));
                killAndGoOn();
            }
        }
        EXPECT_TRUE(playUntil([&] { return record().completedTasks.size() >= tasks; }))
            << "the stars were not spent on the farm";
    }

    void loseAllLives() {
        player->wantsToLose = true;
        playUntil([] { return !LifeManager::Instance().canStartLevel(); });
        player->wantsToLose = false;
    }

    void leaveLevel() {
        player->wishes = {"LevelScene/settings/cog", "LevelScene/box/quit"};
        EXPECT_TRUE(playUntil([&] { return memory->tried.contains("LevelScene/box/quit"); }));
        player->wishes.clear();
    }

    void changeLanguage() {
        player->wishes = {"ChooseLevelScene/slider/gear", "ChooseLevelScene/rows/language"};
        EXPECT_TRUE(playUntil([] { return Translation::language() != "en"; }));
        player->wishes.clear();
    }

    // One that he has used up, with more than it costs as a present.
    void buyBooster() {
        RewardedVideoAction present;
        present.gift.coins = 9000;
        ApiPendingActions::Instance().addAction(present);
        BoosterManager& boosters = BoosterManager::Instance();
        while (boosters.getBoosterQuantity(Booster::Start_Moves5) > 0) {
            boosters.decrementBooster(Booster::Start_Moves5);
        }
        player->mayPress = [](const GGButton& button) { // he would only choose the others
            auto* booster = button.object().findInParents<BoosterButton>();
            return !booster || booster->quantity() == 0;
        };
        player->wishes = {"LevelPopUp/boosters/", "BuyBoosterPopUp/content/price"};
        EXPECT_TRUE(
            playUntil([&] { return boosters.getBoosterQuantity(Booster::Start_Moves5) > 0; }));
        player->wishes.clear();
        player->mayPress = {};
    }
};

TEST_F(PlayTest, ANewPlayerWinsLevelsAndRestoresTheFarm) {
    std::set<std::string> tried;
    bool areAllPlayed = playSeeds({.inFull = 15}, [&](std::uint64_t seed) {
        isCurious = true;
        beginAnew(seed);
        playLevels(32, 20);
        for (const auto& [button, fault] : memory->faults) {
            ADD_FAILURE() << button << " " << fault;
        }
        for (const auto& [button, times] : memory->tried) {
            tried.insert(button);
        }
    });
    for (const char* seldom :
         {"LevelScene/box/quit", "DailyBonusPopUp/zones/take", "LoseLevelPopUp/", "LivesPopUp/",
          "ChooseLevelScene/slider/gear", "ChooseLevelScene/main/avatar"}) {
        auto found = tried.lower_bound(seldom);
        EXPECT_TRUE(!areAllPlayed || (found != tried.end() && found->starts_with(seldom)))
            << "He never came to " << seldom;
    }
}

// While the first request brings changes to the server, the answer to the second doesn't know them.
TEST_F(PlayTest, NothingComesBackWhenRequestsOvertakeEachOther) {
    beginAnew(1);
    web->isOvertaken = true;
    std::size_t levels = 0;
    std::size_t tasks = 0;
    int overtaking = 0;
    Delegate<const Player&> watch = [&](const Player& player) {
        EXPECT_GE(player.level.size(), std::exchange(levels, player.level.size()));
        EXPECT_GE(player.completedTasks.size(), std::exchange(tasks, player.completedTasks.size()));
    };
    Api::Instance().signalPlayerUpdated.AddListener(watch);
    EXPECT_TRUE(playUntil([&] {
        if (ApiPendingActions::Instance().isDelivering()) {
            Api::Instance().apiAuthRequest(
                12, "/play/friends2/", JSONObject(),
                [&](bool success, const JSONType&, Api::ApiRequestStatus) {
                    overtaking += success && ApiPendingActions::Instance().isDelivering();
                });
        }
        return levels >= 4 && tasks >= 2;
    }));
    EXPECT_GT(overtaking, 0);
    endAndGoOn();
}

// The aims are told for 2.2 seconds, before that the level's pictures come, and then its pieces fall.
TEST_F(PlayTest, ALevelCanBePlayedSoonAfterThePress) {
    beginAnew(1);
    playUntil([] { return record().level.size() >= 3; });
    auto passUntil = [&](const std::function<bool()>& isSo) {
        double start = clock.realTime();
        while (!isSo() && clock.realTime() < start + 60) {
            playOn(0.05);
        }
        return clock.realTime() - start;
    };
    passUntil([] { return Object::findAnywhere<LevelPopUp>() != nullptr; });
    // The press takes effect as the loading screen comes.
    passUntil([] { return dynamic_cast<LoadingScene*>(GameScene::activeScene()) != nullptr; });
    EXPECT_LT(passUntil([] {
                  auto* fingers = Object::findAnywhere<MouseInput>();
                  return fingers && fingers->isTrackingTouch();
              }),
              4.5);
}

} // namespace
} // namespace backend
