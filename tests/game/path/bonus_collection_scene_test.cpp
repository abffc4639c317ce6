/*
 * The path's scene is opened for a player with some progress, its parts are clicked by name, and
 * the tests look at what is then on the screen. Progress is made on the manager and the player
 * before open(), so that the scene finds it when it is built. Several tests let the path's time
 * run out while the scene or a pop-up is open; a click must then bring a message and no level,
 * lives or shop.
 */
#include "game/path/bonus_collection_scene.h"

#include "engine/scenes/template.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "framework/storage/key_value.h"
#include "game/boosters/booster_manager.h"
#include "game/level/level_pop_up.h"
#include "game/lives/life_manager.h"
#include "game/path/bonus_collection_lives_pop_up.h"
#include "game/path/bonus_level_info_pop_up.h"
#include "game/path/open_gift_pop_up.h"
#include "game/path/path_fixture.h"
#include "game/scenes/loading_scene.h"
#include "game/scenes/messages/message_pop_up.h"
#include "game/scenes/prize_flight.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/shops/coins_manager.h"
#include "game/shops/gift_view.h"
#include "match3/features/match3_config.h"

namespace game {
namespace {

// The path on the screen, for somebody who has won some levels of it.
class BonusCollectionSceneTest : public SceneTest {
public:
    BonusCollectionSceneTest() {
        KeyValue::setPrefix("tillowmere");
        Match3Config::init();
        Template::named("GlobalIconStorage").create();
        ApiOnline::setOnlineMode();
        // Twenty scores make 21 the next level, far enough for a path to start.
        player().level.assign(20, 60);
        LifeManager::Instance().init();
        BoosterManager::Instance().init();
        // The event is handed over without a login. It has to be there before init and startEvent,
        // which work on the list.
        BackendEventsManager::Instance().updateActiveEvents(
            {JSONObject::read<BackendEventData>(JSONObject(PathTest::event(7, PathTest::now())))},
            0, 0);
        path().init();
        EXPECT_TRUE(path().startEvent());
    }
    static Player& player() { return Api::Instance().playerBypassingActions(); }
    static BonusCollectionManager& path() { return BonusCollectionManager::Instance(); }

    void open(float seconds = 3) {
        Ref<GameScene> before = GameScene::activeScene();
        BonusCollectionScene::openScene({});
        EXPECT_TRUE(waitFor(10, [&] {
            // The reference turns empty when the old scene is destroyed. Without that check, a
            // test that opens the scene a second time would take the old one for the new, as both
            // have the same type.
            return !before && dynamic_cast<BonusCollectionScene*>(GameScene::activeScene());
        }));
        play(seconds);
    }
    Object& part(const std::string& name) { return *scene().object().findChild(name); }
    // T is the pop-up that must be open; the name is a path below its content. The second played
    // afterwards gives the answer time to appear.
    template <class T> void press(const std::string& name) {
        click(*shown<T>().object().findChild("holder/content/" + name));
        play(1);
    }
};

TEST_F(BonusCollectionSceneTest, ShowsWhereGrandpaIsAndWhatLiesInAChest) {
    for (int level = 0; level < 7; ++level) {
        path().endBonusCollectionLevel(true, 30);
    }
    // Two gifts count as taken, so after seven levels none is due that could cover the path, and
    // the third chest is still closed.
    player().bonusCollection.gifts = 2;
    // The place last shown equals the progress, so grandpa has no way left to walk.
    BonusCollectionManager::saveLastPassedLevelId(7);
    open();
    EXPECT_NEAR(pixelOf(part("path/grandpa")).x, pixelOf(scene().object()).x, 600);
    click(part("path/prize3"));
    auto* gift = scene().object().findInChildren<GiftView>();
    ASSERT_TRUE(gift);
    // The gift's panel needs the greater depth, or the path would be drawn over it.
    EXPECT_GT(gift->object().findInParents<Panel>()->depth(), part("path").find<Panel>()->depth());
}

TEST_F(BonusCollectionSceneTest, WhatLiesInAChestAtTheEdgeIsSeenWhole) {
    for (Vec2 window : {Vec2{720, 1280}, Vec2{1080, 2400}}) {
        screen().resize(window);
        open();
        Object& chest = part("path/prize1");
        const UiRoot& root = *scene().object().find<UiRoot>();
        for (float side : {-0.5f, 0.5f}) {
            float edge = root.box().width() * side;
            float place = boxIn(&root.object(), chest, {}).left;
            // This shifts the path until the chest's left side lies on the edge of the window.
            // With a width of 720 and the chest at 100, the left edge gives -360 - 100 = -460.
            part("path").find<ScrollView>()->moveRelative({edge - place, 0});
            chest.find<GGButton>()->onClick();
            const Object& plate = *chest.findChild("BonusGiftInfo/plate");
            Box seen = boxIn(&root.object(), plate, plate.find<Widget>()->box());
            // The farther side of the plate must lie within half the width: a centre at 200 and a
            // width of 300 reach 350, which fits into 360.
            EXPECT_LE(std::abs(seen.centre().x) + seen.width() / 2, root.box().width() / 2);
            // The second click closes the plate again, so that the next side starts from a closed
            // chest.
            chest.find<GGButton>()->onClick();
        }
    }
}

TEST_F(BonusCollectionSceneTest, GrandpaStaysInAWindowThatIsTurned) {
    open();
    screen().resize({1080, 1920});
    play(0.1f);
    // 540 give or take 540 is the whole width of the turned window, so he may stand anywhere in
    // it.
    EXPECT_NEAR(pixelOf(part("path/grandpa")).x, 540, 540);
}

TEST_F(BonusCollectionSceneTest, AGiftWaitsForWhoeverReadsTheRulesWhileGrandpaWalks) {
    for (int level = 0; level < 3; ++level) {
        path().endBonusCollectionLevel(true, 30);
    }
    // Just one second is played, so that he is still on his way when the rules are opened. The
    // three seconds after that let him arrive while they are being read.
    open(1);
    click(part("display/rules"));
    play(3);
    EXPECT_FALSE(find<OpenGiftPopUp>());
    shown<BonusLevelInfoPopUp>().hideInitiated();
    play(2);
    EXPECT_TRUE(find<OpenGiftPopUp>());
}

TEST_F(BonusCollectionSceneTest, TheLastGiftArrivesBeforeHeGoesHome) {
    for (int level = 0; level < PlayerBonusCollection::LEVELS; ++level) {
        path().endBonusCollectionLevel(true, 30);
    }
    player().bonusCollection.gifts = 2;
    BonusCollectionManager::saveLastPassedLevelId(PlayerBonusCollection::LEVELS);
    open();
    Ref<PrizeFlight> flight = &PrizeFlight::over(scene());
    shown<OpenGiftPopUp>().hideInitiated();
    EXPECT_TRUE(flight->isUnderWay());
    // The flight may be destroyed along with its scene, so the reference is tested before it is
    // used. While it lasts, no loading scene may appear, as that would cut off the prize.
    while (flight && flight->isUnderWay()) {
        ASSERT_FALSE(Object::findAnywhere<LoadingScene>());
        play(0.1f);
    }
}

TEST_F(BonusCollectionSceneTest, ItsLivesLeadToTheNextLevelOrSayWhenNewOnesCome) {
    open();
    click(part("display/lives"));
    press<BonusCollectionLivesPopUp>("play");
    ASSERT_TRUE(find<LevelPopUp>());
    find<LevelPopUp>()->hideInitiated();
    arrive();
    // With no lives left, the scene opened next shows the pop-up for lives by itself, without a
    // click.
    for (int life = 0; life < PlayerBonusCollection::LIVES; ++life) {
        path().endBonusCollectionLevel(false, 0);
    }
    open();
    ASSERT_TRUE(find<BonusCollectionLivesPopUp>()) << "nobody has asked";
    find<BonusCollectionLivesPopUp>()->hideInitiated();
    play(2);
    EXPECT_TRUE(dynamic_cast<BonusCollectionScene*>(GameScene::activeScene())) << "he may look on";
}

TEST_F(BonusCollectionSceneTest, TellsThatItIsOverAsSoonAsHeWantsToPlay) {
    // The fixture stays the same for both buttons. The first round uses up the path's time, so the
    // second opens a scene whose path is already over.
    for (const char* button : {"display/play", "display/lives"}) {
        SCOPED_TRACE(button);
        open();
        clock.pass(PathTest::duration / 1000.0);
        play(2);
        EXPECT_FALSE(part("display/time").isActive());
        EXPECT_FALSE(find<MessagePopUp>()) << "he may look on";
        click(part(button));
        play(1);
        EXPECT_TRUE(find<MessagePopUp>());
        EXPECT_FALSE(find<BonusCollectionLivesPopUp>());
    }
}

TEST_F(BonusCollectionSceneTest, SellsNoLivesWhenItHasEndedWhileHeThoughtItOver) {
    for (int life = 0; life < PlayerBonusCollection::LIVES; ++life) {
        path().endBonusCollectionLevel(false, 0);
    }
    open();
    ASSERT_TRUE(find<BonusCollectionLivesPopUp>());
    clock.pass(PathTest::duration / 1000.0);
    // The end has to be noticed before the price is looked at, since he has too few coins and
    // would otherwise be sent to buy some.
    press<BonusCollectionLivesPopUp>("refill");
    EXPECT_TRUE(find<MessagePopUp>()) << "no shop for the coins that he lacks";
}

TEST_F(BonusCollectionSceneTest, LivesThatGrewWhileHeWentForCoinsCostNone) {
    for (int life = 0; life < PlayerBonusCollection::LIVES; ++life) {
        path().endBonusCollectionLevel(false, 0);
    }
    CoinsManager::Instance().init();
    open();
    press<BonusCollectionLivesPopUp>("refill");
    // The remaining time is in milliseconds and the clock takes seconds; one more second makes
    // sure that the lives are back.
    clock.pass(static_cast<double>(path().getRefillRemainingTime()) / 1000 + 1);
    // He can now pay the 600 for a refill, so coins that stay at 1000 prove that nothing was
    // charged. As they are written straight into the player, the listeners have to be told by
    // hand.
    player().coins = 1000;
    Api::Instance().notifyPlayerUpdated();
    shown<MessagePopUp>().hideInitiated();
    play(2);
    EXPECT_TRUE(find<LevelPopUp>());
    EXPECT_EQ(player().coins, 1000);
}

TEST_F(BonusCollectionSceneTest, OpensNoLevelWhenItHasEndedWhileOneWasOffered) {
    open();
    click(part("display/play"));
    ASSERT_TRUE(find<LevelPopUp>());
    // The level's pop-up was opened in time, so the check made on opening it isn't enough: its
    // play button has to look at the clock once more.
    clock.pass(PathTest::duration / 1000.0);
    press<LevelPopUp>("buttons/play");
    EXPECT_TRUE(find<MessagePopUp>());
}

} // namespace
} // namespace game
