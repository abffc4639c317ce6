/*
 * Checks what callbacks guarantee when they are called too often, before anyone awaits them, or by
 * code that throws. The fixture's notes callback appends each number to noted, so one list shows
 * which calls came through and in what order. The log capture holds what was reported instead of
 * being thrown at the caller.
 */
#include "framework/signals/awaitable_callback.h"
#include "framework/signals/callback_utilities.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace framework {
namespace {

using testing::ElementsAre;

class CallbacksTest : public EngineTest {
public:
    GenericCallback<int> notes = [this](int value) { noted.push_back(value); };
    std::vector<int> noted;
    LogCapture log;
};

TEST_F(CallbacksTest, AProtectedCallbackPassesOnOneCallOnly) {
    GenericCallback<int> guarded = CallbackUtilities::protectCallback<int>([this](int value) {
        notes(value);
        throw std::runtime_error("broken listener");
    });
    // Copies share the one permitted call: after guarded(1), both guarded(2) and copy(3) are
    // refused, which gives the two warnings.
    GenericCallback<int> copy = guarded;
    guarded(1);
    guarded(2);
    copy(3);
    EXPECT_THAT(noted, ElementsAre(1));
    EXPECT_EQ(log.count("Callback is called more than once"), 2);
    EXPECT_EQ(log.count("broken listener"), 1);
}

TEST_F(CallbacksTest, AFailingMethodAnswersTheDefaultUnlessItHasAnsweredBefore) {
    using Method = CallbackUtilities::MethodWithCallback<int>;
    CallbackUtilities::callMethodWithCallback(
        Method([](auto) { throw std::runtime_error("broken"); }), notes, -1);
    // This method answers 5 before it throws, so the default must not follow; otherwise noted
    // would end as -1, 5, -1.
    CallbackUtilities::callMethodWithCallback(Method([](auto callback) {
                                                  callback(5);
                                                  throw std::runtime_error("broken");
                                              }),
                                              notes, -1);
    EXPECT_THAT(noted, ElementsAre(-1, 5));
}

TEST_F(CallbacksTest, AnAwaitableCallbackKeepsItsFirstCallForWhoeverAwaitsItLater) {
    AwaitableCallback<int> answer;
    GenericCallback<int> callback = answer;
    callback(1);
    answer.CallCallback(2);
    // The awaitable and the callback are parameters, not captures: a coroutine keeps its
    // parameters in its own frame, while captures would go with the temporary lambda.
    [](AwaitableCallback<int> awaited, GenericCallback<int> notes) -> Task<> {
        notes(co_await awaited);
    }(answer, notes);
    AwaitableCallbackExtensions::Callback<int>(answer.Async(), notes);
    EXPECT_THAT(noted, ElementsAre(1, 1));
}

TEST_F(CallbacksTest, NobodyIsCalledAfterATaskThatFailed) {
    TaskSource<> work;
    AwaitableCallbackExtensions::Callback(work.task(), [this] { notes(1); });
    work.fail(std::make_exception_ptr(std::runtime_error("broken task")));
    step();
    EXPECT_THAT(noted, ElementsAre());
    EXPECT_TRUE(log.has("broken task"));
}

} // namespace
} // namespace framework
