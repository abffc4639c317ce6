#pragma once

#include "engine/values/ref.h"

#include <functional>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

// A callback without result: an operation bound to a receiver, a free function, a lambda, or nothing.
//
// Listeners are removed by naming receiver and operation again, so two delegates made by `bind` from
// the same pair are equal. A lambda has no such identity: it equals only copies of its own delegate.
//
// What happens to the receiver is said by the way it is bound:
//   bind(component, &T::f)   held as Ref: skipped once the object is destroyed
//   bind(shared_ptr, &T::f)  kept alive by the delegate
//   bind(weak_ptr, &T::f)    for a receiver that owns what raises the event; skipped once gone
//   bind(std::ref(x), &T::f) parts of one whole, which live and die together
//
// The operation stays alive until it returns, also when it replaces the delegate that called it.
template <class... Args> class Delegate {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, Delegate> &&
                 std::is_invocable_v<F&, Args...>)
    Delegate(F&& operation)
        : target_(std::make_shared<Function<std::decay_t<F>>>(std::forward<F>(operation))) {}

    template <class Holder, class Method> static Delegate bound(Holder receiver, Method method) {
        Delegate made;
        made.target_ = std::make_shared<Bound<Holder, Method>>(std::move(receiver), method);
        return made;
    }

    explicit operator bool() const { return target_ != nullptr; }

    // Calling an empty delegate is a caller's error; calling one whose receiver has gone does nothing.
    void operator()(Args... args) const;

    friend bool operator==(const Delegate& a, const Delegate& b) {
        return a.target_ == b.target_ || (a.target_ && b.target_ && a.target_->equals(*b.target_));
    }

private:
    struct Target {
        virtual ~Target() = default;
        virtual void call(Args... args) = 0;
        virtual bool equals(const Target&) const { return false; }
    };

    template <class F> struct Function final : Target {
        explicit Function(F operation) : operation(std::move(operation)) {}
        void call(Args... args) override { operation(args...); }
        F operation;
    };

    template <class Holder, class Method> struct Bound final : Target {
        Bound(Holder receiver, Method method) : receiver(std::move(receiver)), method(method) {}
        void call(Args... args) override {
            if (auto&& live = receiver.get()) {
                ((*live).*method)(args...);
            }
        }
        bool equals(const Target& other) const override {
            auto* same =
                typeid(other) == typeid(Bound) ? static_cast<const Bound*>(&other) : nullptr;
            return same && same->method == method && same->receiver == receiver;
        }
        Holder receiver;
        Method method;
    };

    std::shared_ptr<Target> target_;
};

template <class... Args> void Delegate<Args...>::operator()(Args... args) const {
    if (!target_) {
        throw std::bad_function_call();
    }
    std::shared_ptr<Target> kept = target_;
    kept->call(args...);
}

namespace detail {

template <class T> struct SharedReceiver {
    std::shared_ptr<T> held;
    T* get() const { return held.get(); }
    bool operator==(const SharedReceiver&) const = default;
};

template <class T> struct WeakReceiver {
    std::weak_ptr<T> seen;
    std::shared_ptr<T> get() const { return seen.lock(); }
    bool operator==(const WeakReceiver& other) const {
        return !seen.owner_before(other.seen) && !other.seen.owner_before(seen);
    }
};

template <class T> struct PartReceiver {
    T* part;
    T* get() const { return part; }
    bool operator==(const PartReceiver&) const = default;
};

} // namespace detail

template <Referable T, class Base, class... Args>
auto bind(T* receiver, void (Base::*method)(Args...)) {
    return Delegate<Args...>::bound(Ref<T>(receiver), method);
}
template <Referable T, class Base, class... Args>
auto bind(Ref<T> receiver, void (Base::*method)(Args...)) {
    return Delegate<Args...>::bound(receiver, method);
}
template <class T, class Base, class... Args>
auto bind(std::shared_ptr<T> receiver, void (Base::*method)(Args...)) {
    return Delegate<Args...>::bound(detail::SharedReceiver<T>{std::move(receiver)}, method);
}
template <class T, class Base, class... Args>
auto bind(std::weak_ptr<T> receiver, void (Base::*method)(Args...)) {
    return Delegate<Args...>::bound(detail::WeakReceiver<T>{std::move(receiver)}, method);
}
template <class T, class Base, class... Args>
auto bind(std::reference_wrapper<T> receiver, void (Base::*method)(Args...)) {
    return Delegate<Args...>::bound(detail::PartReceiver<T>{&receiver.get()}, method);
}

} // namespace engine
