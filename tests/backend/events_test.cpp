// The events as a player meets them in the game, from their beginning to their last gift. After each step
// the game is killed and started again, and nothing may be given twice, or be lost.
#include "backend/started_game.h"
#include "framework/loading/loading_task_list.h"
#include "game/farm/story/main_dialog_viewer.h"
#include "game/level/end_level_scene.h"
#include "game/level/level_pop_up.h"
#include "game/level/main_level_info_extra.h"
#include "game/nest/animal_event_pop_up.h"
#include "game/nest/grow_up_event_building.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/path/bonus_collection_lives_pop_up.h"
#include "game/path/bonus_collection_manager.h"
#include "game/path/bonus_collection_scene.h"
#include "game/path/bonus_event_sticker.h"
#include "game/path/open_gift_pop_up.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_event_pop_up.h"
#include "game/piggy_bank/piggy_event_sticker.h"
#include "game/player/level_manager.h"

namespace backend {
namespace {

class EventsTest : public StartedGame {
protected:
    EventsTest() {
        clock.setUtcMilliseconds(1'700'200'000'000); // a Friday
        web->isGood = true;
        startGame();
        id_ = player().playerId;
    }

    static Player& player() { return Api::Instance().currentPlayer(); }
    void sendAll() {
        ApiPendingActions& queue = ApiPendingActions::Instance();
        for (int tries = 0; tries < 20 && !queue.getPendingActions().empty(); ++tries) {
            queue.flush();
            pass(1);
        }
        EXPECT_TRUE(queue.getPendingActions().empty());
    }
    void change(const std::string& changes) {
        sendAll();
        ASSERT_EQ(server.changePlayer(id_, changes), "");
    }
    // Everything known to the server; then the battery is empty.
    void startAgain() {
        sendAll();
        killGame();
        startGame();
    }
    // Until the hub has told everything.
    void hearOut() {
        for (double quiet = 0; quiet < 4; quiet += 0.5) {
            pass(0.5);
            if (closeSomething()) {
                quiet = 0;
            }
        }
    }
    static bool closeSomething() {
        PopUp* popUp = shown<PopUp>();
        auto* talk = Object::findAnywhere<MainDialogViewer>();
        if (popUp) {
            popUp->hideInitiated();
        } else if (talk) {
            talk->onSkipClick();
        }
        return popUp || talk;
    }
    template <class T> static T& onHub() {
        return *GameScene::activeScene()->object().findInChildren<T>(Search::All);
    }

    template <class T> static T* shown() {
        T* found = Object::findAnywhere<T>();
        return found && !found->hideStarted() ? found : nullptr;
    }
    // Whatever else the hub has to tell is closed.
    template <class T> T* waitFor() {
        for (double end = clock.realTime() + 60; clock.realTime() < end; pass(0.5)) {
            if (T* found = shown<T>()) {
                pass(1);
                return found;
            }
            closeSomething();
        }
        return nullptr;
    }
    template <class T> T* waitForScene() {
        for (double end = clock.realTime() + 30; clock.realTime() < end; pass(0.5)) {
            auto* scene = dynamic_cast<T*>(GameScene::activeScene());
            if (scene && scene->isFullyVisible()) {
                return scene;
            }
        }
        return nullptr;
    }

private:
    std::string id_;
};

TEST_F(EventsTest, APiggyBankIsFilledPaidOutAndGone) {
    change(R"({"level":19,"day":4,"coins":100})");
    startAgain();
    hearOut();
    ASSERT_TRUE(PiggyEventManager::isPiggyEventActive());
    change(R"({"piggyCoins":7500})");
    startAgain();
    EXPECT_GT(onHub<PiggyEventSticker>().availableUntil(), TimeUtilsMS::Now());

    clock.pass(PiggyEventManager::PIGGY_EVENT_DURATION / 1000.0);
    startAgain();
    ASSERT_TRUE(waitFor<PiggyEventPopUp>()) << "the server has opened it";
    pass(5);
    EXPECT_FALSE(shown<PiggyEventPopUp>()) << "it goes by itself";
    EXPECT_EQ(player().coins, 7600);
    startAgain();
    EXPECT_EQ(player().coins, 7600);
    EXPECT_EQ(player().piggyCoins, 0);
    EXPECT_EQ(onHub<PiggyEventSticker>().availableUntil(), HubButton::Never);
}

TEST_F(EventsTest, ThePathLeadsThroughEightLevelsToTheFair) {
    change(R"({"level":19,"day":4,"coins":0})");
    startAgain();
    hearOut();
    BonusCollectionManager* path = &BonusCollectionManager::Instance();
    ASSERT_TRUE(path->isEventActive());
    for (int level = 1; level <= 8; ++level) {
        SCOPED_TRACE(level);
        BonusCollectionScene::openScene({.openNextScene = true});
        ASSERT_TRUE(waitForScene<BonusCollectionScene>());
        ASSERT_TRUE(waitFor<LevelPopUp>());
        path->endBonusCollectionLevel(true, 50);
        BonusCollectionScene::openScene({.openNextScene = true});
        pass(1);
        ASSERT_TRUE(waitForScene<BonusCollectionScene>());
        if (level == 3 || level == 6 || level == 8) {
            auto* gift = waitFor<OpenGiftPopUp>();
            ASSERT_TRUE(gift);
            pass(3);
            gift->hideInitiated();
            pass(1);
        }
        startAgain();
        path = &BonusCollectionManager::Instance();
        EXPECT_EQ(player().bonusCollection.levels, level);
    }
    EXPECT_EQ(player().coins, 8 * 50 + 500);
    EXPECT_EQ(player().boosters.at(0), 3);
    EXPECT_EQ(player().boosters.at(1), 4);
    EXPECT_FALSE(path->isEventActive());
    EXPECT_EQ(onHub<BonusEventSticker>().availableUntil(), HubButton::Never);
}

TEST_F(EventsTest, WhoHasLostAllLivesWaitsOrPays) {
    change(R"({"level":19,"day":4,"coins":700})");
    startAgain();
    hearOut();
    for (int life = 0; life < 3; ++life) {
        BonusCollectionManager::Instance().endBonusCollectionLevel(false, 0);
    }
    startAgain();
    BonusCollectionScene::openScene({.openNextScene = true});
    ASSERT_TRUE(waitForScene<BonusCollectionScene>());
    auto* lives = waitFor<BonusCollectionLivesPopUp>();
    ASSERT_TRUE(lives);
    for (GGButton* button : lives->object().findAllInChildren<GGButton>()) {
        if (button->object().name() == "refill") {
            button->onClick();
            button->onClick();
            break;
        }
    }
    EXPECT_TRUE(waitFor<LevelPopUp>());
    EXPECT_EQ(player().coins, 100);
    EXPECT_EQ(player().bonusCollection.lives, 3);
}

TEST_F(EventsTest, AnOwlIsRaisedInTwelveLevels) {
    change(R"({"level":34,"day":4})");
    startAgain();
    hearOut();
    ASSERT_TRUE(GrowUpEventManager::Instance().isGrowUpEventNow());
    auto* nest = Object::findAnywhere<GrowUpEventBuilding>();
    ASSERT_TRUE(nest) << "seen on the farm";
    nest->onClick();
    EXPECT_TRUE(waitFor<AnimalEventPopUp>());

    for (int passed = 1; passed <= 12; ++passed) {
        SCOPED_TRACE(passed);
        LevelManager& levels = LevelManager::Instance();
        int level = levels.playerNextLevel();
        levels.setLevelScore(level, 60, 0);
        bool hasGift = GrowUpEventManager::Instance().isGiftTime();
        EXPECT_EQ(hasGift, passed == 2 || passed == 6 || passed == 12);
        if (hasGift) {
            auto won = std::make_shared<MainLevelInfoExtra>(levels.getLevelById(level),
                                                            LevelAssistanceType::None);
            LoadingTaskExecutor::execute(EndLevelScene::getLoadingTask(
                {.level = won, .endType = LevelEndType::WinLevel, .score = 60}));
            ASSERT_TRUE(waitForScene<EndLevelScene>());
            pass(4);
            for (GGButton* button :
                 Object::findAnywhere<EndLevelScene>()->object().findAllInChildren<GGButton>()) {
                if (button->object().name() == "next") {
                    button->onClick();
                }
            }
            auto* gift = waitFor<OpenGiftPopUp>();
            ASSERT_TRUE(gift);
            gift->hideInitiated();
            pass(1);
            startAgain();
        }
    }
    EXPECT_FALSE(GrowUpEventManager::Instance().isGrowUpEventNow());
    EXPECT_EQ(player().unlimitedLifesDuration, TimeUtilsMS::hours(6));
    EXPECT_EQ(player().boosters, std::vector<int>(5, 1));
}

} // namespace
} // namespace backend
