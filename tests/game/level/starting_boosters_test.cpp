/*
 * Follows the free starting booster from its planning to the player's account, and checks the
 * pop-up that recommends a booster. For the manager, each call of startAfter() is a new start of
 * the game: the clock moves on, the login is renewed and init() runs again. What a test finds
 * afterwards has therefore outlasted that start.
 */
#include "engine/ui/label.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/level/hint_for_starter_boosters_pop_up.h"
#include "game/level/starting_booster_reward.h"
#include "game/level/starting_booster_reward_action.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/candy_button.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

class StartingBoostersTest : public SceneTest {
public:
    // As after a start of the game, so many minutes later.
    StartingBoosterRewardManager& startAfter(int minutes) {
        // The clock takes seconds and is moved first, so that init() already sees the later time.
        clock.pass(minutes * 60);
        StartingBoosterRewardManager::relogin();
        StartingBoosterRewardManager::Instance().init();
        return StartingBoosterRewardManager::Instance();
    }
    std::int64_t minutesLeft() {
        std::int64_t left =
            StartingBoosterRewardManager::Instance().timeAvailable() - TimeUtilsMS::Now();
        // Rounds to the nearest minute by adding half of one before the division. With 29 minutes
        // and 45 seconds left, 1,785,000 + 30,000 gives 30.
        return (left + 30'000) / 60'000;
    }
};

TEST_F(StartingBoostersTest, TheFreeOneIsPlannedAndKept) {
    startAfter(0);
    EXPECT_EQ(minutesLeft(), 30);
    std::optional<Booster> planned = startAfter(20).nextBooster();
    EXPECT_TRUE(planned);
    EXPECT_EQ(minutesLeft(), 10);
    // Of the 30 minutes 25 are gone, and the plan is unchanged. The next start, five minutes
    // later, finds the time used up and the booster hidden.
    EXPECT_EQ(startAfter(5).nextBooster(), planned);
    EXPECT_EQ(StartingBoosterRewardManager::Instance().getStartingBoosterState(),
              StartingBoosterState::Timer);
    EXPECT_EQ(startAfter(5).getStartingBoosterState(), StartingBoosterState::Hidden)
        << "there is no video to watch for it";
    startAfter(24 * 60);
    EXPECT_EQ(minutesLeft(), 30) << "a new day draws anew";

    // Replaces the stored plan with an id that no booster has. The next start must come up with a
    // valid one instead of none.
    KeyValue::writeInt("starting_booster.next_booster_id", 77);
    EXPECT_TRUE(startAfter(1).nextBooster()) << "there is no such booster";
}

TEST_F(StartingBoostersTest, TheFreeOneBelongsToThePlayer) {
    StartingBoosterRewardAction action;
    // The id is the index into the player's counts, so 4 raises the fifth.
    action.boosterId = 4;
    Player player;
    action.updatePlayer(player);
    EXPECT_THAT(player.boosters, ElementsAre(0, 0, 0, 0, 1));
    EXPECT_THAT(action.toJSON().ToString(), testing::HasSubstr(R"("data":{"boosterId":4})"));
}

TEST_F(StartingBoostersTest, TheHintHasOneAnswer) {
    for (bool uses : {true, false}) {
        Task<bool> recommending =
            HintForStarterBoostersPopUp::createPopUp(scene(), Booster::Start_Super);
        HintForStarterBoostersPopUp& popUp = shown<HintForStarterBoostersPopUp>();
        if (uses) {
            const Object& button = popUp.object().findInChildren<CandyButton>()->object();
            // The second click meets a pop-up that has already been answered and must change
            // nothing. In the other round a click outside the button answers no.
            click(button);
            click(button);
        } else {
            click({10, 10});
        }
        EXPECT_FALSE(find<HintForStarterBoostersPopUp>());
        EXPECT_EQ(recommending.result(), uses);
    }
}

} // namespace
