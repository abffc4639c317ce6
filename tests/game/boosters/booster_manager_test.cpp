/*
 * Tests how boosters are clicked, spent, remembered and hinted at, through the one
 * `BoosterManager` and the player's list of quantities. That list is indexed by the number of the
 * booster, so most expectations follow from the quantities set in the fixture.
 */
#include "game/boosters/booster_manager.h"

#include "engine/values/log.h"
#include "framework/storage/key_value.h"
#include "game/lives/life_manager.h"
#include "game/player/api_pending_actions.h"
#include "game/shops/economy_fixture.h"
#include "match3/board/level/level_info.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;

class BoosterManagerTest : public EconomyTest {
protected:
    BoosterManagerTest() {
        boosters().init();
        // No Bomb, one Stripes, one Start_Moves5, two Start_BombStripe and two Start_Super, in the
        // order of their numbers from 0 to 4.
        have({0, 1, 1, 2, 2});
    }
    static BoosterManager& boosters() { return BoosterManager::Instance(); }
    void have(std::vector<int> quantities) {
        changePlayer([&](Player& changed) { changed.boosters = quantities; });
    }

    // The calls ask for a level, and one that has no `LevelInfo` is enough for them here.
    struct AnyLevel : ILevelInfoExtra {
        std::shared_ptr<LevelInfo> levelInfo() const override { return nullptr; }
    } level_;
};

TEST_F(BoosterManagerTest, AClickUsesTheBoosterOrOpensItsShop) {
    std::vector<std::string> heard;
    Delegate<Booster> use = [&](Booster) { heard.push_back("use"); };
    Delegate<Booster> buy = [&](Booster) { heard.push_back("buy"); };
    boosters().signalBoosterSelected.AddListener(use);
    boosters().signalInitiateBoosterBuyPopUp.AddListener(buy);
    LogCapture log;
    // One Stripes is there to be used, while there is no Bomb, so the same click on that one asks
    // to buy.
    boosters().onBoosterClick(level_, Booster::Stripes, true, true);
    boosters().onBoosterClick(level_, Booster::Bomb, true, true);
    boosters().onBoosterClick(level_, Booster::Stripes, false, true);
    boosters().onBoosterClick(level_, Booster::Bomb, false, false);
    EXPECT_TRUE(log.lines().empty());
    // Of the five clicks only this one, with true followed by false, leaves a line in the log.
    boosters().onBoosterClick(level_, Booster::Bomb, true, false);
    EXPECT_TRUE(log.has("Bomb"));
    EXPECT_THAT(heard, ElementsAre("use", "buy", "buy"));
}

TEST_F(BoosterManagerTest, TheBoardSpendsWhatIsNotFree) {
    boosters().makeNextBoosterUnlimited(true, Booster::Stripes);
    // Costs nothing while the booster is marked unlimited; the same call after the mark is taken
    // away brings the quantity from 1 to 0.
    boosters().decrementBooster(Booster::Stripes);
    EXPECT_EQ(boosters().getBoosterQuantity(Booster::Stripes), 1);
    boosters().makeNextBoosterUnlimited(false, Booster::Stripes);
    boosters().decrementBooster(Booster::Stripes);
    EXPECT_EQ(boosters().getBoosterQuantity(Booster::Stripes), 0);
}

TEST_F(BoosterManagerTest, ChosenBoostersAreSpentTogetherOrNotAtAll) {
    // Each list fails for another reason: there is no Bomb, there is one Start_Moves5 and not two,
    // and 99 is no booster. Start_Super stands in front in two of them, so a manager that spent as
    // it went would be short of it below.
    for (const std::vector<Booster>& tooMany :
         {std::vector{Booster::Start_Super, Booster::Bomb},
          std::vector{Booster::Start_Moves5, Booster::Start_Moves5},
          std::vector{Booster::Start_Super, Booster(99)}}) {
        EXPECT_FALSE(boosters().useMultipleBoosters(level_, tooMany));
    }
    // Choosing nothing succeeds and leaves no pending action.
    EXPECT_TRUE(boosters().useMultipleBoosters(level_, {}));
    EXPECT_TRUE(ApiPendingActions::Instance().getPendingActions().empty());
    EXPECT_TRUE(boosters().useMultipleBoosters(
        level_, {Booster::Start_Super, Booster::Start_Moves5, Booster::Start_Super}));
    // Two Start_Super and one Start_Moves5 have gone, and all three together make a single pending
    // action.
    EXPECT_THAT(player().boosters, ElementsAre(0, 1, 0, 2, 0));
    EXPECT_EQ(ApiPendingActions::Instance().getPendingActions().size(), 1u);
}

TEST_F(BoosterManagerTest, RemembersTheChoiceForTheNextLevel) {
    boosters().setActiveBoosters({Booster::Start_BombStripe, Booster::Start_Moves5});
    // The choice has to come back from storage.
    restart();
    EXPECT_THAT(boosters().getActiveBoosters(),
                ElementsAre(Booster::Start_BombStripe, Booster::Start_Moves5));
    // 99 and -1 are no boosters, and 0 is Bomb, which is not a starting one. What remains keeps
    // its stored order.
    KeyValue::writeString("active_boosters", "[4,99,-1,0,2]");
    EXPECT_THAT(boosters().getActiveBoosters(),
                ElementsAre(Booster::Start_Super, Booster::Start_Moves5));
}

TEST_F(BoosterManagerTest, HintsAtStartingBoostersWithTheLastLife) {
    // Start_BombStripe and Start_Super both stand at 2; the lower number wins.
    EXPECT_EQ(boosters().getMaxStartingBooster(), Booster::Start_BombStripe);
    changePlayer([](Player& changed) { changed.level.assign(27, 50); });
    LifeManager::Instance().init();
    EXPECT_FALSE(boosters().shouldShowStarterBoosterHint());
    while (LifeManager::Instance().lifeQuantity() > 1) {
        LifeManager::Instance().useLife();
    }
    EXPECT_TRUE(boosters().shouldShowStarterBoosterHint());
    // A list of two entries holds Bomb and Stripes only. Starting boosters beyond its end count as
    // none, so the hint goes although the last life is still the last.
    have({5, 5});
    EXPECT_EQ(boosters().getMaxStartingBooster(), std::nullopt);
    EXPECT_FALSE(boosters().shouldShowStarterBoosterHint());
}

} // namespace
} // namespace game
