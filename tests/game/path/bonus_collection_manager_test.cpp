/*
 * The manager of a path of eight levels is checked here without a scene: who may start it, how
 * wins, losses, gifts and refills change the player's bonusCollection, and that nothing changes
 * after its end. A login brings the list of events, startEvent begins the path, and win and lose
 * report finished levels to it. The last tests are about what is stored on the device, and what an
 * answer with, without or with an empty list does to it.
 */
#include "game/path/path_fixture.h"

#include "engine/values/log.h"
#include "game/path/bonus_collection_start_action.h"

namespace game {
namespace {

class BonusCollectionManagerTest : public PathTest {
protected:
    // A win brings 30 coins, which the sum of coins further down counts on.
    void win(int levels) {
        while (levels-- > 0) {
            path().endBonusCollectionLevel(true, 30);
        }
    }
    void lose(int levels) {
        while (levels-- > 0) {
            path().endBonusCollectionLevel(false, 0);
        }
    }
    const PlayerBonusCollection& state() { return player().bonusCollection; }
};

TEST_F(BonusCollectionManagerTest, BeginsForWhoHasComeFarEnoughAndHasTheTime) {
    struct Case {
        int nextLevel;
        std::int64_t since;
        bool starts;
    };
    // A path that began this long ago has exactly the minimum duration left, so it may still
    // start; one millisecond more is too late.
    constexpr std::int64_t latest =
        duration - BonusCollectionManager::BONUS_COLLECTION_MIN_DURATION;
    for (const Case& tried : {Case{19, 0, false}, Case{20, 0, true}, Case{20, -1, false},
                              Case{20, latest, true}, Case{20, latest + 1, false}}) {
        // The case before may have started its path, so each one begins afresh.
        restart();
        logInWith(running(7, tried.since), tried.nextLevel);
        EXPECT_EQ(path().canStartEvent(), tried.starts) << tried.nextLevel << " " << tried.since;
        EXPECT_EQ(path().startEvent(), tried.starts);
        EXPECT_EQ(path().isEventActive(), tried.starts);
        EXPECT_FALSE(path().startEvent()) << "once only";
    }
}

TEST_F(BonusCollectionManagerTest, APathWithoutItsLevelsDoesNotBegin) {
    // The lists are one level short, with 4000 as the last level, empty, and a number where a list
    // should be. The event has to arrive with none of them startable.
    for (const char* levels :
         {"[201,202,203,204,205,206,207]", "[201,202,203,204,205,206,207,4000]", "[]", "7"}) {
        restart();
        std::string events = running();
        replaceAll(events, "[201,202,203,204,205,206,207,208]", levels);
        logInWith(events);
        EXPECT_FALSE(path().startEvent()) << levels;
    }
}

TEST_F(BonusCollectionManagerTest, AMistypedPathKeepsNobodyFromPlaying) {
    std::string events = running();
    // The refill duration becomes a text. The login must succeed all the same, which logInWith
    // checks, and the capture stands before it to catch the complaint.
    replaceAll(events, "7200000", R"("2 hours")");
    LogCapture log;
    logInWith(events);
    EXPECT_FALSE(path().startEvent());
    EXPECT_FALSE(log.lines().empty()) << "somebody must hear of it";
}

TEST_F(BonusCollectionManagerTest, BringsThreeGiftsOnTheWayAndIsOverThen) {
    logInWith(running());
    path().startEvent();
    std::vector<int> due;
    for (int level = 1; level <= 8; ++level) {
        // getNextLevelId counts places on the path from 1, and getLevelId turns a place into the
        // real level: place 3 is level 203. Past the last place it gives 0, as seen at the end.
        EXPECT_EQ(path().getLevelId(path().getNextLevelId()), 200 + level);
        win(1);
        due.push_back(path().getNextAvailableGiftId());
        // The second call must pay nothing. On levels without a gift both are made with 0, which
        // must do no harm either.
        path().useGift(due.back());
        path().useGift(due.back());
    }
    EXPECT_EQ(due, (std::vector{0, 0, 1, 0, 0, 2, 0, 3}));
    EXPECT_EQ(player().coins, 1000 + 8 * 30 + 500);
    // The gifts bring one booster of id 0, two of id 1 and again two of id 0, so 1 + 2 = 3 and 2.
    // The 500 coins above and the 1,800,000 ms of lives below come from the third gift.
    EXPECT_EQ(player().boosters, (std::vector{3, 2}));
    EXPECT_EQ(player().unlimitedLifesDuration, 1'800'000);
    EXPECT_FALSE(path().isEventActive());
    EXPECT_FALSE(path().canStartEvent());
    win(1);
    EXPECT_EQ(path().getLevelId(path().getNextLevelId()), 0);
    EXPECT_EQ(state().levels, 8);
}

TEST_F(BonusCollectionManagerTest, TheLastLifeSendsBackToTheStartUntilTheyReturn) {
    logInWith(running());
    path().startEvent();
    win(3);
    path().useGift(1);
    EXPECT_FALSE(path().refillForCoins()) << "some are left";
    lose(2);
    EXPECT_EQ(state().levels, 3);
    // Two lost lives leave the progress alone; the third takes back the levels and the gifts.
    lose(1);
    EXPECT_EQ(state().levels, 0);
    EXPECT_EQ(state().gifts, 0);
    // The refill takes 7,200,000 ms, so this is one millisecond short of it.
    clock.pass(7199.999);
    EXPECT_FALSE(path().hasEnoughLives());
    clock.pass(0.001);
    EXPECT_TRUE(path().hasEnoughLives());
    EXPECT_EQ(state().lives, 3);

    lose(3);
    changePlayer([](Player& changed) { changed.coins = 599; });
    EXPECT_FALSE(path().refillForCoins());
    changePlayer([](Player& changed) { changed.coins = 600; });
    EXPECT_TRUE(path().refillForCoins());
    EXPECT_EQ(state().lives, 3);
    EXPECT_EQ(player().coins, 0);
}

TEST_F(BonusCollectionManagerTest, AfterItsEndNothingIsWonLostOrBought) {
    // The path began five days less five hours ago, so five hours are left, still enough to start
    // it.
    logInWith(running(7, duration - TimeUtilsMS::hours(5)));
    path().startEvent();
    lose(3);
    clock.pass(5 * 3600 - 0.001);
    EXPECT_TRUE(path().isEventActive());
    clock.pass(0.001);
    // The whole state is compared as JSON, so a change in any field it writes would show.
    std::string before = state().toJSON().ToString();
    win(1);
    lose(1);
    EXPECT_FALSE(path().refillIfCan());
    EXPECT_FALSE(path().refillForCoins());
    EXPECT_EQ(state().toJSON().ToString(), before);
}

// Without a connection the device's copy knows how far he was. One that doesn't must not wipe it either.
TEST_F(BonusCollectionManagerTest, GoesOnWithoutAConnection) {
    logInWith(running());
    path().startEvent();
    win(2);
    Player known = player();
    ApiOnline::setOfflinePlayer(known);
    restart();
    Api::Instance().authenticateOffline([] {});
    path().init();
    EXPECT_TRUE(path().isEventActive());
    EXPECT_EQ(path().getNextLevelId(), 3);

    BonusCollectionStart again;
    again.eventId = known.bonusCollection.eventId;
    // The start is applied again to a player who is already on the path with this id, and has to
    // keep his 2 levels.
    again.updatePlayer(known);
    EXPECT_EQ(known.bonusCollection.levels, 2);
}

TEST_F(BonusCollectionManagerTest, TheServersListTakesThePlaceOfWhatIsStored) {
    // After the restart no login follows, so what is found comes from storage; 0 means that no
    // event of the type is active.
    auto known = [this] {
        restart();
        Api::Instance();
        const BackendEventData* event =
            BackendEventsManager::Instance().getActiveEventByType("bonus-collection-2");
        return event ? event->id : 0;
    };
    logInWith(running(7));
    EXPECT_EQ(known(), 7);
    logInWith("");
    EXPECT_EQ(known(), 7) << "an answer without a list changes nothing";
    std::string two = running(8);
    // The second event goes in before the closing bracket. Its start, local time plus an hour, is
    // the server's present moment.
    two.insert(two.size() - 1, "," + event(9, now() + TimeUtilsMS::hours(1)));
    logInWith(two);
    EXPECT_EQ(known(), 9) << "the last of a type";
    clock.pass(5 * 24 * 3600);
    EXPECT_EQ(known(), 0) << "over";

    logInWith(running(10, -TimeUtilsMS::hours(1)));
    EXPECT_EQ(known(), 0) << "not yet";
    // An empty list is an answer too and removes what was stored, unlike a missing one.
    logInWith("[]");
    clock.pass(3600);
    EXPECT_EQ(known(), 0) << "called off before it began";

    LogCapture log;
    // Entries that make no sense must not spoil the login, whose success logInWith checks.
    logInWith(R"([{"type":"","id":1},{"type":"x","startDate":"soon"}])");
}

} // namespace
} // namespace game
