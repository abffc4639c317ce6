#include "backend/random_watch.h"

#include "framework/storage/secured_key_value.h"
#include "framework/time/time_utils.h"
#include "game/player/api_pending_actions.h"
#include "game/wheel/daily_bonus_reward_action.h"
#include "support/engine_test.h"

namespace backend {
namespace {

using RandomWatchTest = EngineTest;

TEST_F(RandomWatchTest, TellsAPrizeGivenTwiceFromTwoPrizesOfADay) {
    SecuredKeyValue::init("device");
    LogCapture log;
    Diary diary;
    RandomWatch watch(diary);
    auto hearOfTwo = [&](std::int64_t apart) { // at once, as when a game begins
        watch.begin();
        DailyBonusRewardAction prize;
        prize.gift.coins = 50;
        ApiPendingActions::Instance().addAction(prize);
        prize.actionTime += apart;
        ApiPendingActions::Instance().addAction(prize);
        watch.look(log, 0.05);
    };
    EXPECT_NO_THROW(hearOfTwo(TimeUtilsMS::hours(5)));
    ApiPendingActions::Instance().forgetActions();
    EXPECT_THROW(hearOfTwo(100), Fault);
}

} // namespace
} // namespace backend
