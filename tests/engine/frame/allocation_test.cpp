/*
 * Counts allocations over a second of play with a hundred moving objects and a hundred tasks that
 * wait again and again; there must be none.
 */
#include "engine/allocations.h"
#include "engine/frame/task.h"
#include "support/engine_test.h"

namespace {

using namespace engine;

struct Moving : Component {
    void onUpdate() override {
        object().setLocalPosition({static_cast<float>(gameClock().gameTime()), 0});
    }
};

Task<> waitAgainAndAgain() {
    while (true) {
        co_await nextFrame();
        co_await seconds(0.02);
    }
}

class AllocationTest : public EngineTest {};

TEST_F(AllocationTest, AFrameWithoutNewsAllocatesNothing) {
    for (int i = 0; i < 100; ++i) {
        Object::create("moving").add<Moving>();
        waitAgainAndAgain();
    }
    // What is allocated at the start happens here, before the count.
    play(1);
    int before = allocationCount();
    play(1);
    EXPECT_EQ(allocationCount(), before);
}

} // namespace
