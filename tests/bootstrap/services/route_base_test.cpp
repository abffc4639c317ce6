/*
 * Drives a small route through a subject and records what it hears, to check how RouteBase ends.
 * The first value reaches callCallback(), which answers the caller and ends the route; onEnd()
 * adds a 0 to the record.
 */
#include "bootstrap/services/route_base.h"

#include "framework/signals/subjects.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <vector>

namespace bootstrap {
namespace {

using testing::ElementsAre;

class ChooseBed final : public RouteBase<int> {
public:
    ChooseBed(Subject<int>& pressed, std::vector<int>& heard) : pressed_(pressed), heard_(heard) {}

private:
    void performFirstAction() override {
        // Bound to the route's own context, so the subscription ends with the route and the second
        // value goes unheard.
        pressed_.subscribe(*context(), Delegate<int>([this](int bed) {
            heard_.push_back(bed);
            callCallback(bed);
        }));
    }
    void onEnd() override { heard_.push_back(0); }

    Subject<int>& pressed_;
    std::vector<int>& heard_;
};

class RouteBaseTest : public EngineTest {
public:
    Subject<int> pressed;
    std::vector<int> heard;
};

TEST_F(RouteBaseTest, AnswersOnceAndThenHearsNothingMore) {
    ChooseBed route(pressed, heard);
    Task<int> chosen = route.startAsync();
    EXPECT_FALSE(chosen.isDone());
    pressed.emit(7);
    pressed.emit(8);
    EXPECT_EQ(chosen.result(), 7);
    EXPECT_THAT(heard, ElementsAre(7, 0));
}

TEST_F(RouteBaseTest, MayGoWhileItCallsBack) {
    auto route = std::make_unique<ChooseBed>(pressed, heard);
    // The callback destroys the route while its own handler is still running, so nothing may touch
    // the route after the callback returns.
    route->start([&](int) { route.reset(); });
    pressed.emit(1);
    pressed.emit(2);
    EXPECT_THAT(heard, ElementsAre(1, 0));
}

} // namespace
} // namespace bootstrap
