/*
 * Moves work to a few threads and its results back to the main thread. Jobs pass from a queue to a
 * pool thread and then to finished_; collect() takes them over under the lock, and deliver() hands
 * out their outcomes without it. Calls from other threads take the same two steps. Work split into
 * numbered parts bypasses the queues: the thread that shares it takes parts itself until none is
 * left, so it gets done even while the pool is busy with jobs.
 */
#include "engine/frame/thread_pool.h"

#include "engine/frame/spare_time.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <iterator>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

// Whoever is free takes the next part.
class SharedWork {
public:
    SharedWork(int count, const std::function<void(int)>& work) : work_(work), count_(count) {}

    void help() {
        // Reading and raising next_ is one atomic step, so no part is taken twice. Whoever comes
        // after the last part gets a number of count_ or more and leaves without touching work_,
        // which may be gone by then.
        for (int part = next_++; part < count_; part = next_++) {
            work_(part);
            if (++done_ == count_) {
                done_.notify_one();
            }
        }
    }
    // Takes parts until none is left, then sleeps until those taken by other threads are done too.
    // Returning earlier would let the caller's function go while a thread still uses it.
    void finish() {
        help();
        for (int done = done_; done < count_; done = done_) {
            done_.wait(done);
        }
    }

private:
    const std::function<void(int)>& work_; // isn't there any more when all is done
    int count_;
    std::atomic<int> next_ = 0;
    std::atomic<int> done_ = 0;
};

// Its threads live as long as the process does. It is never destroyed: a thread may still be at
// work when the program ends.
class ThreadPool {
public:
    void submit(std::unique_ptr<detail::PoolJob> job, bool isAwaited = true) {
        std::lock_guard lock(mutex_);
        startThreads();
        ++unfinished_;
        (isAwaited ? waiting_ : forSpareTime_).push_back(std::move(job));
        submitted_.notify_one();
    }
    void share(const std::shared_ptr<SharedWork>& work) {
        std::lock_guard lock(mutex_);
        startThreads();
        // Replacing earlier work that still has parts loses nothing: the thread that shared it
        // takes them in its own finish().
        shared_ = work;
        submitted_.notify_all();
    }
    void call(std::function<void()> call) {
        std::lock_guard lock(mutex_);
        calls_.push_back(std::move(call));
    }

    // Subtracts what it takes, so that unfinished_ and finished_ still match in wait(): with three
    // jobs submitted and one collected, wait() looks for two in finished_.
    void collect() {
        std::lock_guard lock(mutex_);
        unfinished_ -= static_cast<int>(finished_.size());
        std::move(finished_.begin(), finished_.end(), std::back_inserter(delivering_));
        finished_.clear();
        std::move(calls_.begin(), calls_.end(), std::back_inserter(calling_));
        calls_.clear();
    }
    // The lock isn't held here, since what is called may itself submit work or queue a call, and
    // both need the mutex.
    void deliver() {
        for (const std::unique_ptr<detail::PoolJob>& job : delivering_) {
            job->deliver();
        }
        delivering_.clear();
        for (const std::function<void()>& call : calling_) {
            try {
                call();
            } catch (...) {
                logFailure(std::current_exception());
            }
        }
        calling_.clear();
    }

    void end() {
        wait();
        dropCalls();
        collect();
        deliver();
        dropCalls(); // of what has just been delivered
    }

    bool isBusy() {
        std::lock_guard lock(mutex_);
        return unfinished_ > 0 || !calls_.empty();
    }
    void wait() {
        std::unique_lock lock(mutex_);
        done_.wait(lock, [this] { return static_cast<int>(finished_.size()) == unfinished_; });
    }

private:
    void startThreads() {
        if (threads_ == 0) {
            // One less than the hardware has, kept between 1 and 4: 8 gives 4, 3 gives 2, and 0,
            // which means unknown, gives 1.
            threads_ = std::clamp(static_cast<int>(std::thread::hardware_concurrency()) - 1, 1, 4);
            for (int i = 0; i < threads_; ++i) {
                std::thread([this] { work(); }).detach();
            }
        }
    }
    void dropCalls() {
        // Declared before the lock and so destroyed after it: a destructor of something captured
        // may then queue a call without blocking on the mutex.
        std::vector<std::function<void()>> dropped;
        std::lock_guard lock(mutex_);
        dropped.swap(calls_); // and destroyed without the lock
    }
    void work() {
        std::unique_lock lock(mutex_);
        while (true) {
            submitted_.wait(
                lock, [this] { return shared_ || !waiting_.empty() || !forSpareTime_.empty(); });
            if (std::shared_ptr<SharedWork> shared = shared_) {
                lock.unlock();
                shared->help();
                lock.lock();
                // Another share() may have come in the meantime; clearing shared_ without this
                // comparison would take that newer work from the pool.
                if (shared_ == shared) { // nothing of it is left
                    shared_ = nullptr;
                }
                continue;
            }
            auto& next = waiting_.empty() ? forSpareTime_ : waiting_;
            std::unique_ptr<detail::PoolJob> job = std::move(next.front());
            next.pop_front();
            lock.unlock();
            job->work();
            lock.lock();
            finished_.push_back(std::move(job));
            done_.notify_all();
        }
    }

    std::mutex mutex_;
    std::condition_variable submitted_;
    std::condition_variable done_;
    std::deque<std::unique_ptr<detail::PoolJob>> waiting_;
    std::deque<std::unique_ptr<detail::PoolJob>> forSpareTime_;
    std::shared_ptr<SharedWork> shared_; // comes first: a frame waits for it
    std::vector<std::unique_ptr<detail::PoolJob>> finished_;
    std::vector<std::function<void()>> calls_;
    int threads_ = 0;
    int unfinished_ = 0; // with those that nobody has collected
    // Only the main thread uses these; they are kept for their memory.
    std::vector<std::unique_ptr<detail::PoolJob>> delivering_;
    std::vector<std::function<void()>> calling_;
};

ProcessValue<bool> loadsCountByFrames;

ThreadPool& pool() {
    static ThreadPool& made = *new ThreadPool();
    return made;
}

} // namespace

void detail::submit(std::unique_ptr<PoolJob> job) { pool().submit(std::move(job)); }

void shareWork(int count, const std::function<void(int)>& work) {
    auto shared = std::make_shared<SharedWork>(count, work);
    pool().share(shared);
    shared->finish();
}

void runInSpareTime(std::function<void()> work) {
    using Job = detail::PoolJobOf<std::function<void()>, void>;
    pool().submit(std::make_unique<Job>(std::move(work)), false);
}

void callOnMainThread(std::function<void()> call) { pool().call(std::move(call)); }

void countLoadsByFrames() { *loadsCountByFrames = true; }

bool areLoadsCountedByFrames() { return *loadsCountByFrames; }

void beginFrameOfOtherThreads() { pool().collect(); }

void deliverInFrame() {
    // When loads are counted by frames, the frame keeps to what was collected before, and jobs
    // finished since then stay in finished_.
    if (!*loadsCountByFrames) {
        pool().collect();
    }
    pool().deliver();
}

void deliverFromOtherThreads() {
    pool().collect();
    pool().deliver();
}

bool isPoolBusy() { return pool().isBusy(); }

void waitForPool() { pool().wait(); }

void endWorkOfOtherThreads() { pool().end(); }

} // namespace engine
