/*
 * Runs lists and pairs of loading steps and turns their separate progress into one number. A list
 * takes steps off the front of a queue: the end of a step adds its weight and asks for the next
 * one, at once or, when it is time for a pause, in the next frame. `processPending` is the single
 * loop behind this, and calls that arrive while it runs only set a flag. The callbacks share
 * ownership of the list, or of the pair's progress, so it lives while a step can still answer. The
 * executor prepares a tree before starting it.
 */
#include "framework/loading/loading_task_list.h"

#include "engine/values/log.h"
#include "framework/loading/loading_timer.h"
#include "framework/loading/players_turn.h"
#include "framework/time/each_second.h"

#include <cmath>
#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <typeinfo>
#include <utility>

#include <cxxabi.h>
#include <fmt/format.h>

namespace framework {

namespace {

constexpr float secondsUntilStuck = 30;

// In the default rounding mode a half goes to the even neighbour: 12.5 gives 12 and 13.5 gives 14.
std::int32_t rounded(float value) { return static_cast<std::int32_t>(std::nearbyint(value)); }

std::string kindOf(const LoadingTask& step) {
    // `__cxa_demangle` allocates the name with malloc, so it has to be released by `free`.
    std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(step).name(), nullptr, nullptr, nullptr), std::free);
    return name.get();
}

} // namespace

void LoadingTaskList::addTask(LoadingTaskPtr task, std::int32_t weight) {
    pendingTasks_.push_back({std::move(task), weight});
}

void LoadingTaskList::prepare() {
    for (const Holder& holder : pendingTasks_) {
        holder.task->prepare();
    }
}

void LoadingTaskList::startSync() { throw std::logic_error("Can't start async task"); }

void LoadingTaskList::start(CallbackPercents percents, CallbackVoid done) {
    percents_ = std::move(percents);
    done_ = std::move(done);
    LoadingTimer::resetTime();
    processPending();
}

// A step that finishes inside its `start` comes back here. The call that started it then goes on,
// or a long list would nest as many calls as it has steps.
void LoadingTaskList::processPending() {
    mustProcess_ = true;
    if (isProcessing_) {
        return;
    }
    // `done` may drop the last outside pointer to this list, and `isProcessing_` is still written
    // after the loop.
    LoadingTaskPtr kept = shared_from_this();
    isProcessing_ = true;
    while (std::exchange(mustProcess_, false)) {
        processNext();
    }
    isProcessing_ = false;
}

void LoadingTaskList::processNext() {
    if (pendingTasks_.empty()) {
        // Whoever keeps the finished list keeps nothing else alive with it.
        CallbackPercents percents = std::exchange(percents_, [](std::int32_t) {});
        CallbackVoid done = std::exchange(done_, [] {});
        percents(100);
        done();
        return;
    }
    auto [task, weight] = std::move(pendingTasks_.front());
    pendingTasks_.pop_front();
    if (!task->isAsync()) {
        task->startSync();
        onFinished(weight);
        return;
    }
    auto self = std::static_pointer_cast<LoadingTaskList>(shared_from_this());
    float multiplier = static_cast<float>(weight) / 100;
    // A step that ends inside `start` raises `finishedSteps_` before `start` returns, and then no
    // watch is needed.
    std::size_t finishedBefore = finishedSteps_;
    task->start(
        [self, multiplier, last = -1](std::int32_t percents) mutable {
            // Repeats of the same number are dropped; beginning with -1 lets a first 0 through.
            // With 50 finished, a weight of 25 and 50 reported, 12.5 rounds to 12 and the bar gets
            // 62.
            if (std::exchange(last, percents) != percents) {
                self->percents_(self->finishedPercents_ +
                                rounded(multiplier * static_cast<float>(percents)));
            }
        },
        [self, weight = weight] { self->onFinished(weight); });
    if (finishedSteps_ == finishedBefore) {
        // The running step is already off the queue, hence the added 1: with 2 finished and 3
        // pending it is step 3 of 6.
        tellIfStuck(fmt::format("step {} of {}, a {}", finishedSteps_ + 1,
                                finishedSteps_ + 1 + pendingTasks_.size(), kindOf(*task)));
    }
}

// Whoever wonders why a loading never ends finds here where it stands.
void LoadingTaskList::tellIfStuck(std::string place) {
    // The weak pointer lets a finished list go while the wait runs. A changed step count means
    // that the loading has moved on. While `PlayersTurn::isNow()` holds, the wait begins anew;
    // otherwise the message comes once for this step.
    EachSecond::waitSeconds(
        secondsUntilStuck, [seen = weak_from_this(), this, place, finishedBefore = finishedSteps_] {
            if (!seen.lock() || finishedSteps_ != finishedBefore) {
                return;
            }
            if (PlayersTurn::isNow()) {
                tellIfStuck(place);
            } else {
                logInfo("Loading still waits for " + place);
            }
        });
}

void LoadingTaskList::onFinished(std::int32_t weight) {
    finishedPercents_ += weight;
    ++finishedSteps_;
    percents_(finishedPercents_);
    if (LoadingTimer::isTimeForPause()) {
        LoadingTimer::onNextFrame([self = std::static_pointer_cast<LoadingTaskList>(
                                       shared_from_this())] { self->processPending(); });
    } else {
        processPending();
    }
}

LoadingTaskPtr LoadingTaskList::createFromList(const std::vector<LoadingTaskPtr>& steps) {
    if (steps.empty()) {
        return LoadingTaskSimple::createEmpty();
    }
    auto list = std::make_shared<LoadingTaskList>();
    for (const LoadingTaskPtr& step : steps) {
        // Rounded weights need not add up to 100: three steps weigh 33 each and come to 99, and
        // the list's own final 100 closes the gap.
        list->addTask(step, rounded(100.0f / static_cast<float>(steps.size())));
    }
    return list;
}

LoadingTaskPtr LoadingTaskList::createFromSyncMethods(const std::vector<CallbackVoid>& actions) {
    std::vector<LoadingTaskPtr> steps;
    for (const CallbackVoid& action : actions) {
        steps.push_back(LoadingTaskSimple::createSync(action));
    }
    return createFromList(steps);
}

// With `min` 20 and `max` 60, a part of 50 becomes 20 + 0.4 * 50 = 40.
CallbackPercents LoadingTaskList::createModifiedPercent(CallbackPercents percents, std::int32_t min,
                                                        std::int32_t max) {
    float multiplier = static_cast<float>(max - min) / 100;
    return [percents = std::move(percents), min, multiplier](std::int32_t part) {
        percents(min + rounded(multiplier * static_cast<float>(part)));
    };
}

struct LoadingTaskParallel::Progress {
    CallbackPercents report;
    CallbackVoid done;
    std::int32_t percents[2] = {0, 0};
    // Set to 2 before either step starts, so a first step that ends inside its `start` can't
    // finish the pair early.
    int running = 2;

    static void run(const std::shared_ptr<Progress>& both, const LoadingTaskPtr& task, int child) {
        task->start(
            [both, child](std::int32_t percents) {
                both->percents[child] = percents;
                // The integer division drops a half: 80 and 41 give 60.
                both->report((both->percents[0] + both->percents[1]) / 2);
            },
            [both] {
                if (--both->running == 0) {
                    both->report(100);
                    both->done();
                }
            });
    }
};

LoadingTaskParallel::LoadingTaskParallel(LoadingTaskPtr a, LoadingTaskPtr b)
    : taskA_(std::move(a)), taskB_(std::move(b)) {}

void LoadingTaskParallel::prepare() {
    taskA_->prepare();
    taskB_->prepare();
}

void LoadingTaskParallel::start(CallbackPercents percents, CallbackVoid done) {
    auto both = std::make_shared<Progress>();
    both->report = std::move(percents);
    both->done = std::move(done);
    Progress::run(both, taskA_, 0);
    Progress::run(both, taskB_, 1);
}

void LoadingTaskExecutor::execute(const LoadingTaskPtr& task, CallbackPercents percents,
                                  CallbackVoid done) {
    task->prepare();
    task->start(std::move(percents), std::move(done));
}

void LoadingTaskExecutor::execute(const LoadingTaskPtr& task, CallbackVoid done) {
    execute(
        task, [](std::int32_t) {}, std::move(done));
}

void LoadingTaskExecutor::execute(const LoadingTaskPtr& task) {
    execute(task, [] {});
}

} // namespace framework
