#pragma once

#include "engine/values/log.h"
#include "framework/signals/subject_context.h"

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <exception>
#include <iterator>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// Observable events and values of the SDK layer; the game's own screens use signals.
//
//   Subject<T>, Subject<>       deliver what is emitted
//   BehaviorSubjectRepeat<T>    holds a value, hands it to each new subscriber and delivers every
//                               value that is set
//   BehaviorSubject<T>          ... only when it differs
//   BehaviorSubjectList<T>      ... only when the elements differ, whatever their order
//   BehaviorSubjectNotNull<T>   ... only what is there: an empty value is neither set nor delivered
//
// A listener that fails is logged, and the others are called all the same.

namespace framework {

template <class T = void> class ISubject;

template <> class ISubject<void> {
public:
    virtual ~ISubject() = default;
    virtual void subscribe(ISubjectContext& context, Delegate<> handler,
                           bool skipInitial = false) = 0;
};

template <class T> class ISubject : public ISubject<> {
public:
    using ISubject<>::subscribe;
    // Unless `skipInitial`, a subject that holds a value hands it over before this returns.
    virtual void subscribe(ISubjectContext& context, Delegate<T> handler,
                           bool skipInitial = false) = 0;
};

template <class T> class IBehaviorSubjectReadonly : public ISubject<T> {
public:
    virtual const T& value() const = 0;
};

template <class T> class IBehaviorSubject : public IBehaviorSubjectReadonly<T> {
public:
    // Whether it counted as a change, and so was stored and delivered.
    virtual bool setValue(T newValue) = 0;
};

template <class T, class Interface = ISubject<T>> class SubjectBase : public Interface {
public:
    void subscribe(ISubjectContext& context, Delegate<T> handler,
                   bool skipInitial = false) override {
        auto listeners = std::make_shared<Listeners>(*state_->listeners);
        listeners->push_back(handler);
        state_->listeners = std::move(listeners);
        context.registerSubscription([seen = std::weak_ptr(state_), handler] {
            if (std::shared_ptr<State> state = seen.lock()) {
                state->removeLast(handler);
            }
        });
        if (!skipInitial) {
            onSubscribe(handler);
        }
    }
    void subscribe(ISubjectContext& context, Delegate<> handler,
                   bool skipInitial = false) override {
        subscribe(context, Delegate<T>([handler](const T&) { handler(); }), skipInitial);
    }

protected:
    void invoke(const T& value) {
        // Both outlive a listener that destroys this subject.
        std::shared_ptr<State> state = state_;
        std::shared_ptr<const Listeners> called = state->listeners;
        if (called->empty()) {
            return;
        }
        if (state->alreadyInvoking >= REPEATED_INVOCATION_LIMIT) {
            logError("REPEATED SUBJECT INVOCATION. INVOKE TIMES:" +
                     std::to_string(state->alreadyInvoking));
        }
        ++state->alreadyInvoking;
        for (const Delegate<T>& listener : *called) {
            try {
                listener(value);
            } catch (...) {
                logFailure(std::current_exception());
            }
        }
        --state->alreadyInvoking;
    }

private:
    static constexpr std::int32_t REPEATED_INVOCATION_LIMIT = 2;

    using Listeners = std::vector<Delegate<T>>;
    struct State {
        // Replaced, not changed, so that a running delivery keeps the list it began with.
        std::shared_ptr<const Listeners> listeners = std::make_shared<Listeners>();
        std::int32_t alreadyInvoking = 0;

        void removeLast(const Delegate<T>& handler) {
            auto rest = std::make_shared<Listeners>(*listeners);
            auto found = std::find(rest->rbegin(), rest->rend(), handler);
            if (found == rest->rend()) {
                return;
            }
            rest->erase(std::next(found).base());
            listeners = std::move(rest);
        }
    };

    virtual void onSubscribe(const Delegate<T>&) {}

    std::shared_ptr<State> state_ = std::make_shared<State>();
};

template <class T = void> class Subject : public SubjectBase<T> {
public:
    void emit(const T& value) { this->invoke(value); }
};

// Its typed listeners receive 0.
template <> class Subject<void> : public Subject<std::int32_t> {
public:
    void emit();
};

template <class T> class BehaviorSubjectRepeat : public SubjectBase<T, IBehaviorSubject<T>> {
public:
    explicit BehaviorSubjectRepeat(T initialValue) : lastValue_(std::move(initialValue)) {}

    const T& value() const override { return lastValue_; }
    bool setValue(T newValue) override {
        if (!shouldUpdate(newValue)) {
            return false;
        }
        lastValue_ = newValue;
        this->invoke(newValue);
        return true;
    }

private:
    void onSubscribe(const Delegate<T>& handler) override {
        if (canDeliverCurrentValue()) {
            handler(lastValue_);
        }
    }
    virtual bool canDeliverCurrentValue() const { return true; }
    virtual bool shouldUpdate(const T& /*newValue*/) const { return true; }

    T lastValue_;
};

template <class T> class BehaviorSubject : public BehaviorSubjectRepeat<T> {
public:
    using BehaviorSubjectRepeat<T>::BehaviorSubjectRepeat;

private:
    bool shouldUpdate(const T& newValue) const override {
        const T& last = this->value();
        if constexpr (std::floating_point<T>) {
            if (last != last && newValue != newValue) { // both are no number
                return false;
            }
        }
        return !(last == newValue);
    }
};

// As many elements, and each of `b` is in `a`: neither order nor repetitions are compared.
template <class T> bool isSameLists(const std::vector<T>& a, const std::vector<T>& b) {
    return a.size() == b.size() && std::ranges::all_of(b, [&](const T& element) {
               return std::ranges::find(a, element) != a.end();
           });
}

template <class T> class BehaviorSubjectList : public BehaviorSubjectRepeat<std::vector<T>> {
public:
    explicit BehaviorSubjectList(std::vector<T> initialValue = {})
        : BehaviorSubjectRepeat<std::vector<T>>(std::move(initialValue)) {}

private:
    bool shouldUpdate(const std::vector<T>& newValue) const override {
        return !isSameLists(this->value(), newValue);
    }
};

// T is a pointer or an optional. The same object again is no change, an equal other one is.
template <class T> class BehaviorSubjectNotNull : public BehaviorSubjectRepeat<T> {
public:
    explicit BehaviorSubjectNotNull(T initialValue = T())
        : BehaviorSubjectRepeat<T>(std::move(initialValue)) {}

private:
    bool canDeliverCurrentValue() const override { return static_cast<bool>(this->value()); }
    bool shouldUpdate(const T& newValue) const override {
        if constexpr (requires { newValue.has_value(); }) {
            return newValue.has_value();
        } else {
            return newValue && newValue != this->value();
        }
    }
};

// A subject that emits whenever the action runs, after what the action did before.
std::shared_ptr<Subject<>> convertToSubject(Delegate<>& action);

} // namespace framework
