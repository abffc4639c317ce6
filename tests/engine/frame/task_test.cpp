/*
 * Runs coroutine tasks against a simulated clock and checks when they go on, when they end and
 * where their failures turn up. A test starts some tasks, moves time with step, play or settle,
 * and then looks at their state or at the strings they have left behind. Tasks made by a
 * component's methods are expected to end with that component, so hosts get destroyed or switched
 * off in the middle of a wait. Two of the pool tests first block the threads with an atomic flag,
 * to control what is queued while nobody can take it.
 */
#include "engine/frame/spare_time.h"
#include "engine/frame/task.h"
#include "engine/frame/thread_pool.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <thread>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TaskTest : public EngineTest {
public:
    std::vector<std::string> seen;

    // How many frames of 0.1 seconds the task takes; 100 for one that doesn't end.
    int framesOf(const Task<>& task) {
        // A wait that ends between two frames lasts until the later one: 0.25 seconds are over at
        // the third step, at 0.3. The limit keeps an endless task from hanging the test.
        int frames = 0;
        while (task.isRunning() && frames < 100) {
            step(0.1f);
            ++frames;
        }
        return frames;
    }
};

struct Host : Component {
    // Must be set before a task gets past its wait, as the methods write through it unchecked.
    std::vector<std::string>* seen = nullptr;
    int value = 1;

    Task<> work(std::string name, int frames) {
        for (int i = 0; i < frames; ++i) {
            co_await nextFrame();
        }
        // The name lives in the coroutine, but value is read from the component, so a task must
        // not get here once its host is gone.
        seen->push_back(name + std::to_string(value));
    }
    Task<> deactivateItself() {
        co_await nextFrame();
        // This doesn't cut the coroutine short. It runs on to the next co_await and ends there.
        object().setActive(false);
        seen->push_back("runs on to its next wait");
        co_await nextFrame();
        seen->push_back("too far");
    }
    Task<> destroyItself() {
        co_await nextFrame();
        object().destroy();
        seen->push_back("destroyed");
        // Even zero seconds are a wait, and so a place where the task of a destroyed host ends.
        co_await seconds(0);
        seen->push_back("too far");
    }
};

Task<> waitSeconds(double length) { co_await seconds(length); }
Task<int> answerAfter(double length, int answer) {
    co_await seconds(length);
    co_return answer;
}
// Takes the text by value, because it is used after the wait, when the caller's argument may be
// gone.
Task<> failAfter(double length, std::string text) {
    co_await seconds(length);
    throw std::runtime_error(text);
}
// Only the innermost level waits for a frame. It returns 1 and each level above adds 1, so
// nested(20) gives 21 after one step.
Task<int> nested(int depth) {
    if (depth == 0) {
        co_await nextFrame();
        co_return 1;
    }
    Task<int> inner = nested(depth - 1);
    int below = co_await inner;
    co_return below + 1;
}

TEST_F(TaskTest, WaitsAsLongAsItSays) {
    EXPECT_EQ(framesOf(waitSeconds(0)), 1) << "no wait is free";
    EXPECT_EQ(framesOf(waitSeconds(1)), 10);
    EXPECT_EQ(framesOf(waitSeconds(0.25)), 3);
    Task<int> deep = nested(20);
    EXPECT_EQ(framesOf(deep), 1) << "nesting costs no frames";
    EXPECT_EQ(deep.result(), 21);
}

TEST_F(TaskTest, GoesOnInTheOrderOfStarting) {
    Event<> event;
    auto log = [](std::vector<std::string>& list, std::string name, Task<> first) -> Task<> {
        co_await first;
        list.push_back(name);
    };
    // Three different kinds of wait fall due in the same frame, so the order in the list can only
    // come from the order of these lines.
    auto a = log(seen, "event", nextRaise(event));
    auto b = log(seen, "time", waitSeconds(0.1));
    auto c = log(seen, "frame", waitSeconds(0));
    event.Invoke();
    EXPECT_THAT(seen, IsEmpty()) << "a wait never ends in the frame in which it began";
    step(0.1f);
    EXPECT_THAT(seen, ElementsAre("event", "time", "frame"));
}

TEST_F(TaskTest, EndsSilentlyWithItsHost) {
    auto hosted = [&](const char* name) -> Host& {
        Host& host = Object::create(name).add<Host>();
        host.seen = &seen;
        return host;
    };
    Host& destroyed = hosted("destroyed");
    Host& deactivated = hosted("deactivated");
    Host& removed = hosted("removed");
    // The lambda gets the list as a parameter, since captures would die with the temporary lambda
    // while its coroutine still waits. Its unnamed component parameter is what ties the task to
    // the host.
    Task<> tasks[] = {destroyed.work("destroyed", 2), deactivated.work("deactivated", 2),
                      removed.work("removed", 2), waitSeconds(50),
                      [](Component&, std::vector<std::string>& list) -> Task<> {
                          co_await seconds(0.1);
                          list.push_back("a lambda");
                      }(destroyed, seen)};
    // A free function has no host of its own, so the task is tied to one afterwards.
    tasks[3].endWith(destroyed);
    step();
    destroyed.object().destroy();
    deactivated.object().setActive(false);
    // Being active again by the next frame must not revive a task that ended when its host was
    // switched off.
    deactivated.object().setActive(true);
    removed.object().remove(removed);
    play(0.2f);
    EXPECT_THAT(seen, IsEmpty());
    for (const Task<>& task : tasks) {
        // A task cut off by its host is neither running nor done, so "not running" alone doesn't
        // mean that it has finished.
        EXPECT_FALSE(task.isRunning());
        EXPECT_FALSE(task.isDone());
    }

    hosted("a").deactivateItself();
    hosted("b").destroyItself();
    play(0.2f);
    EXPECT_THAT(seen, ElementsAre("runs on to its next wait", "destroyed"));
}

TEST_F(TaskTest, WhoAwaitsSomethingThatNeverComesEndsWithIt) {
    // Each coroutine keeps a copy of its parameters, so the use count shows whether it still
    // exists: 2 while it waits, 1 once it is freed.
    auto guard = std::make_shared<int>();
    auto wait = [](std::shared_ptr<int>, Task<> awaited) -> Task<> { co_await awaited; };
    auto event = std::make_unique<Event<>>();
    wait(guard, nextRaise(*event));
    EXPECT_EQ(guard.use_count(), 2);
    // The waiting coroutine goes together with the event, without a frame in between.
    event.reset();
    EXPECT_EQ(guard.use_count(), 1);

    // And what only it awaited ends with it, so that it may look at its awaiter's variables.
    Host& host = Object::create("host").add<Host>();
    auto inner = [](std::shared_ptr<int>) -> Task<> { co_await seconds(5); };
    // The outer task gets a null pointer, so the count now speaks for the inner one alone, which
    // has no host itself and ends only through its awaiter.
    wait(nullptr, inner(guard)).endWith(host);
    EXPECT_EQ(guard.use_count(), 2);
    host.object().destroy();
    step();
    EXPECT_EQ(guard.use_count(), 1);
}

TEST_F(TaskTest, AFailureReachesWhoAwaitsItOrTheLog) {
    LogCapture log;
    auto watch = [](Task<> failing) -> Task<std::string> {
        try {
            co_await failing;
        } catch (const std::exception& failure) {
            co_return failure.what();
        }
        co_return "no failure";
    };
    Task<std::string> watched = watch(failAfter(0.1, "seen"));
    failAfter(0.1, "forgotten");
    // The failures come at 0.1 and 0.2 seconds, but the third task needs ten steps of 0.1, and
    // only then is the whole over. The failure is kept until check throws it.
    Task<> both = all(failAfter(0.2, "second"), failAfter(0.1, "first"), waitSeconds(1));
    EXPECT_EQ(framesOf(both), 10) << "waits for all of them";
    EXPECT_EQ(watched.result(), "seen");
    EXPECT_THROW(both.check(), std::runtime_error);
    EXPECT_FALSE(log.has("seen"));
    EXPECT_EQ(log.count("forgotten"), 1);
}

TEST_F(TaskTest, CanBeCalledOff) {
    LogCapture log;
    Cancellation cancellation;
    Task<> wait = cancellableSeconds(10, cancellation);
    Task<int> answer = cancellable(answerAfter(0.1, 4), cancellation);
    step(0.1f);
    cancellation.cancel();
    step(0.1f);
    EXPECT_THROW(wait.check(), Cancelled);
    EXPECT_EQ(answer.result(), 4) << "it was there before";
    // Begins under a cancellation that has already happened, and nobody keeps the task. Another
    // failure would be logged in this case, as "forgotten" is above.
    cancellableSeconds(10, cancellation);
    step();
    EXPECT_THAT(log.lines(), IsEmpty()) << "a cancellation is no failure to report";
}

TEST_F(TaskTest, PoolWorkComesBackToTheMainThread) {
    std::thread::id main = std::this_thread::get_id();
    auto work = [](std::thread::id mine) -> Task<std::string> {
        Task<std::thread::id> task = runOnPool([] { return std::this_thread::get_id(); });
        std::thread::id theirs = co_await task;
        Task<> failing = runOnPool([] { throw std::runtime_error("from the pool"); });
        try {
            co_await failing;
        } catch (const std::exception& failure) {
            // Proves both halves: the work ran on another thread, and the coroutine is back on its
            // own one even after a failure.
            co_return theirs != mine&& std::this_thread::get_id() == mine ? failure.what()
                                                                          : "wrong thread";
        }
        co_return "no failure";
    };
    Task<std::string> task = work(main);
    settle();
    EXPECT_EQ(task.result(), "from the pool");
}

// A frame must not wait until the pool has finished what it is at.
TEST_F(TaskTest, SharedWorkIsDoneOnceAlsoWhileThePoolIsBusy) {
    std::atomic<bool> isHeld = true;
    std::vector<Task<>> others;
    for (int i = 0; i < 8; ++i) {
        others.push_back(runOnPool([&] { isHeld.wait(true); }));
    }
    // With the flag held, the pool is stuck and the calling thread has to get through the parts
    // itself. In the second pass the threads come free and may join in.
    for (bool held : {true, false}) {
        isHeld = held;
        isHeld.notify_all();
        for (int round = 0; round < 100; ++round) {
            // The parts write to this array by reference, so shareWork may return only when none
            // of them is still at work. Each part must have run exactly once.
            std::array<std::atomic<int>, 20> done{};
            shareWork(20, [&](int part) { ++done[static_cast<std::size_t>(part)]; });
            EXPECT_TRUE(std::ranges::all_of(done, [](int times) { return times == 1; }));
        }
    }
    // The blocked jobs refer to isHeld, so they have to finish before it goes out of scope.
    settle();
}

// If they came first, they would wait for it in vain on all threads of the pool.
TEST_F(TaskTest, WhatSomebodyWaitsForComesBeforeWorkForSpareTime) {
    std::atomic<bool> isHeld = true;
    std::atomic<bool> isDone = false;
    std::atomic<bool> isInVain = false;
    for (int i = 0; i < 8; ++i) { // on every thread
        runOnPool([&] { isHeld.wait(true); });
    }
    for (int i = 0; i < 100; ++i) {
        runInSpareTime([&] {
            // Keeps its thread until the awaited job has run. The limit of 5000 sleeps turns a
            // wrong order into a failed test instead of a hang.
            for (int waited = 0; !isDone && !isInVain; ++waited) {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                isInVain = isInVain || waited == 5000;
            }
        });
    }
    // Queued last, but before the threads are let go, so it can only come in time if it is
    // preferred to the hundred jobs ahead of it.
    runOnPool([&] { isDone = true; });
    isHeld = false;
    isHeld.notify_all();
    settle();
    EXPECT_TRUE(isDone);
    EXPECT_FALSE(isInVain);
}

TEST_F(TaskTest, RepeatsOnItsBeat) {
    Host& host = Object::create("host").add<Host>();
    int calls = 0;
    // The first call throws, which must not end the repetition.
    repeat(host, 1, 1, [&] {
        ++calls;
        if (calls == 1) {
            throw std::runtime_error("once");
        }
    });
    LogCapture log;
    play(0.9f);
    EXPECT_EQ(calls, 0);
    // The clock is now at 10.1 seconds, so the beats at 1, 2 and so on up to 10 have passed.
    play(9.2f);
    EXPECT_EQ(calls, 10);
    step(5);
    EXPECT_EQ(calls, 11) << "no burst after a long frame";
    host.object().destroy();
    play(2);
    EXPECT_EQ(calls, 11);
}

} // namespace
