#include "engine/frame/routine.h"

#include "engine/frame/clock.h"
#include "engine/frame/task.h"
#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <functional>
#include <iterator>

namespace engine::detail {

Continuation::~Continuation() {
    if (routine_) {
        routine_->end();
    }
}

void HostedRoutine::join(HostedRoutine*& first) {
    next = first;
    link = &first;
    if (next) {
        next->link = &next;
    }
    first = this;
}

void HostedRoutine::leave() {
    if (link) {
        *link = next;
        if (next) {
            next->link = link;
        }
        link = nullptr;
    }
}

Routine::~Routine() {
    if (failure_ && !failureSeen_) {
        try {
            std::rethrow_exception(failure_);
        } catch (const Cancelled&) { // somebody wanted this
        } catch (...) {
            logFailure(failure_);
        }
    }
}

void Routine::finish(std::exception_ptr failure) {
    if (state_ != State::Open) {
        return;
    }
    state_ = State::Done;
    failure_ = std::move(failure);
    for (Continuation& waiting : std::exchange(waiting_, {})) {
        Scheduler::instance().resume(std::move(waiting));
    }
}

void Routine::drop() {
    if (state_ == State::Open) {
        state_ = State::Dropped;
        // Those who wait may hold the last handles of this.
        std::shared_ptr<Routine> kept = weak_from_this().lock();
        std::vector<Continuation> ended = std::exchange(waiting_, {});
        ended.clear();
    }
}

void Routine::await(Continuation waiting) {
    awaited_ = true;
    if (state_ == State::Open) {
        waiting_.push_back(std::move(waiting));
    } else if (state_ == State::Done) {
        Scheduler::instance().resume(std::move(waiting));
    }
}

void Routine::rethrowFailure() {
    if (failure_) {
        failureSeen_ = true;
        std::rethrow_exception(failure_);
    }
}

void Routine::begin(std::coroutine_handle<> frame) {
    frame_ = frame;
    order_ = Scheduler::instance().nextOrder();
    running_ = true;
}

void Routine::frameGone() {
    frame_ = nullptr;
    running_ = false;
    for (HostedRoutine& hosted : hosted_) {
        hosted.leave();
    }
    left_ = {};
    drop();
}

Continuation Routine::pause() {
    running_ = false;
    waitingSince_ = gameClock().frameNumber();
    Continuation waiting(shared_from_this());
    return mustEnd_ ? Continuation() : std::move(waiting);
}

void Routine::resume() {
    for (const HostedRoutine& hosted : hosted_) {
        if (hosted.link && !hosted.host->isAlive()) { // destroyed in this very frame
            end();
        }
    }
    if (frame_) {
        running_ = true;
        frame_.resume();
    }
}

void Routine::end() {
    if (!frame_) {
        return;
    }
    if (running_) {
        mustEnd_ = true;
        return;
    }
    std::shared_ptr<Routine> kept = shared_from_this();
    std::exchange(frame_, nullptr).destroy();
}

void Routine::endWith(Component& host) {
    if (!frame_) {
        return;
    }
    if (!host.isAlive() || !host.object().isActiveInTree()) {
        end();
        return;
    }
    HostedRoutine& hosted = hosted_[hosted_[0].link ? 1 : 0];
    hosted.leave();
    hosted.routine = this;
    hosted.host = &host;
    hosted.join(host.routines_);
}

void Routine::moveTo(Component& host) {
    if (hosted_[0].link) {
        left_ = hosted_[0].host;
    }
    for (HostedRoutine& hosted : hosted_) {
        hosted.leave();
    }
    endWith(host);
}

void Routine::endAllOf(Component& host) {
    while (host.routines_) {
        HostedRoutine& hosted = *host.routines_;
        hosted.leave();
        hosted.routine->end();
    }
}

void Routine::removeHandle() {
    // Whoever awaited this has ended before it: nobody is left for whom it works. What was never
    // awaited was meant to go on by itself.
    if (--handles_ == 0 && awaited_ && state_ == State::Open) {
        end();
    }
}

namespace {

ProcessValue<Scheduler> scheduler;

bool laterOrder(const Continuation& a, const Continuation& b) { return a->order() > b->order(); }
bool earlierOrder(const Continuation& a, const Continuation& b) { return a->order() < b->order(); }

} // namespace

Scheduler& Scheduler::instance() { return *scheduler; }

void Scheduler::resume(Continuation waiting) {
    if (waiting->waitingSince() < gameClock().frameNumber()) {
        late_.push_back(std::move(waiting));
        std::push_heap(late_.begin(), late_.end(), laterOrder);
    } else {
        nextFrame_.push_back(std::move(waiting));
    }
}

void Scheduler::resumeAt(double gameTime, Continuation waiting) {
    timed_.push_back({gameTime, std::move(waiting)});
    std::push_heap(timed_.begin(), timed_.end(), std::greater<>());
}

void Scheduler::run() {
    const std::int64_t frame = gameClock().frameNumber();
    // Sums of frame times miss a round number by a little.
    const double now = gameClock().gameTime() + 1e-6;

    // What began to wait in this frame stands at the end of the list and stays there.
    auto stays = std::partition_point(
        nextFrame_.begin(), nextFrame_.end(),
        [&](const Continuation& waiting) { return waiting->waitingSince() < frame; });
    due_.insert(due_.end(), std::move_iterator(nextFrame_.begin()), std::move_iterator(stays));
    nextFrame_.erase(nextFrame_.begin(), stays);
    while (!timed_.empty() && timed_.front().due <= now) {
        std::pop_heap(timed_.begin(), timed_.end(), std::greater<>());
        Continuation waiting = std::move(timed_.back().waiting);
        timed_.pop_back();
        (waiting->waitingSince() < frame ? due_ : nextFrame_).push_back(std::move(waiting));
    }
    if (!std::is_sorted(due_.begin(), due_.end(), earlierOrder)) {
        std::sort(due_.begin(), due_.end(), earlierOrder);
    }
    while (nextDue_ < due_.size() || !late_.empty()) {
        resumeEarliest();
    }
    due_.clear();
    nextDue_ = 0;
}

void Scheduler::resumeEarliest() {
    std::shared_ptr<Routine> next;
    if (late_.empty() || (nextDue_ < due_.size() && earlierOrder(due_[nextDue_], late_.front()))) {
        next = due_[nextDue_++].release();
    } else {
        std::pop_heap(late_.begin(), late_.end(), laterOrder);
        next = late_.back().release();
        late_.pop_back();
    }
    next->resume();
}

} // namespace engine::detail
