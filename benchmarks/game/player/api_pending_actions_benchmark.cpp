#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"
#include "game/lives/unlimited_lives_gift_action.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/player/api_user_id.h"

#include <benchmark/benchmark.h>

using namespace game;

// What each field costs the frame that a finger passes, after so many changes without a connection.
static void addAction(benchmark::State& state) {
    engine::resetProcess();
    ScriptedClock clock;
    ClockScope scope(clock);
    KeyValue::setPrefix("tillowmere");
    SecuredKeyValue::init(ApiUserId::getUserDeviceId());
    UnlimitedLivesGiftAction change;
    change.gift.crystals = 1;
    for (int i = 0; i < state.range(0); ++i) {
        ApiPendingActions::Instance().addMultipleActions(change);
    }
    ApiPendingActions::Instance().saveMultipleActions();
    for (auto _ : state) {
        ApiPendingActions::Instance().addAction(change);
    }
    engine::resetProcess();
}
BENCHMARK(addAction)->Arg(0)->Arg(5000)->Iterations(1000)->Unit(benchmark::kMicrosecond);
