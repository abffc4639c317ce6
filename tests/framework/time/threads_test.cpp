/*
 * Checks how work and callbacks pass between threads. Other threads put callbacks into a queue
 * that the main thread empties over the frames, and pool work sends its outcome back to the main
 * thread. The tests note on which thread each callback ran, and they join their own threads first,
 * so that the queue is complete before frames are counted.
 */
#include "framework/time/threads.h"

#include "engine/values/log.h"
#include "framework/time/each_second.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>
#include <thread>

namespace framework {
namespace {

using testing::ElementsAre;

class ThreadsTest : public EngineTest {
public:
    ThreadsTest() {
        // The driver is made and has had its first frame before a test begins, so the frame counts
        // below don't depend on its start.
        EachSecond::Instance();
        step();
    }
};

TEST_F(ThreadsTest, CallbacksOfOtherThreadsRunOneInEachFrameOnTheMainThread) {
    LogCapture log;
    std::vector<std::string> called;
    auto notes = [&](std::string text) {
        return [&called, text] { called.push_back(UIThread::isUiThread() ? text : "elsewhere"); };
    };
    bool isElsewhereMain = true;
    std::thread([&] {
        isElsewhereMain = UIThread::isUiThread();
        UIThread::switchToUiThread(notes("a"));
        UIThread::switchToUiThread([] { throw std::runtime_error("broken callback"); });
        UIThread::switchToUiThread(notes("b"));
    }).join();
    EXPECT_FALSE(isElsewhereMain);

    std::vector<std::size_t> countAfterFrame;
    for (int frame = 0; frame < 5; ++frame) {
        step();
        // The throwing callback leaves a log line instead of an entry, so the sum counts all
        // three. The first two frames bring nothing, the next three one callback each.
        countAfterFrame.push_back(called.size() + log.lines().size());
    }
    EXPECT_THAT(countAfterFrame, ElementsAre(0, 0, 1, 2, 3));
    EXPECT_THAT(called, ElementsAre("a", "b"));
    EXPECT_TRUE(log.has("broken callback"));
}

TEST_F(ThreadsTest, WhatIsToBeCalledWhenTheProcessEndsIsForgotten) {
    auto kept = std::make_shared<int>();
    std::weak_ptr<int> seen = kept;
    // The pointer is moved into the callback, which makes the queue its sole owner. It can expire
    // only if the callback itself is thrown away.
    std::thread([&] { UIThread::switchToUiThread([kept = std::move(kept)] {}); }).join();
    resetProcess();
    EXPECT_TRUE(seen.expired());
    EXPECT_EQ(Object::findAnywhere<EachSecond>(), nullptr) << "the driver was made anew for nobody";
}

TEST_F(ThreadsTest, PoolWorkReportsItsOutcomeOnTheMainThread) {
    std::vector<std::string> reported;
    auto report = [&](std::exception_ptr failure) {
        reported.push_back(!UIThread::isUiThread() ? "elsewhere"
                           : failure               ? describe(failure)
                                                   : "done");
    };
    // Atomic because a pool thread writes it while the main thread goes on.
    std::atomic<bool> ranElsewhere = false;
    SeparateThread::executeInSeparateThread([&] { ranElsewhere = !UIThread::isUiThread(); },
                                            report);
    Task<> failing = SeparateThread::executeInSeparateThreadAndWait(
        [] { throw std::runtime_error("broken work"); }, report);
    EXPECT_FALSE(failing.isDone());
    for (int frame = 0; frame < 10; ++frame) {
        settle();
    }
    EXPECT_TRUE(ranElsewhere);
    EXPECT_TRUE(failing.isDone());
    // The two pieces of work may finish in either order. The failure reaches its report as an
    // exception pointer.
    EXPECT_THAT(reported, testing::UnorderedElementsAre("done", testing::HasSubstr("broken work")));
}

} // namespace
} // namespace framework
