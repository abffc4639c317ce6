#pragma once

#include "engine/frame/task.h"
#include "framework/signals/callbacks.h"

#include <utility>

// Between code that calls back and code that awaits.

namespace framework {

// A callback whose first call can be awaited, also when it came before anybody waited:
//
//     AwaitableCallback<> shown;
//     popUp.show(shown);
//     co_await shown;
template <class T = void> class AwaitableCallback {
public:
    void CallCallback(T value) const { first_.complete(std::move(value)); }
    operator GenericCallback<T>() const {
        return [first = first_](T value) { first.complete(std::move(value)); };
    }
    Task<T> Wait() const { return first_.task(); }
    Task<T> Async() const { return first_.task(); }

    auto operator co_await() const& {
        Task<T> call = first_.task();
        return call.operator co_await();
    }
    void operator co_await() && = delete;

private:
    TaskSource<T> first_;
};

template <> class AwaitableCallback<void> {
public:
    void CallCallback() const { first_.complete(); }
    operator CallbackVoid() const {
        return [first = first_] { first.complete(); };
    }
    Task<> Wait() const { return first_.task(); }
    Task<> Async() const { return first_.task(); }

    auto operator co_await() const& {
        Task<> call = first_.task();
        return call.operator co_await();
    }
    void operator co_await() && = delete;

private:
    TaskSource<> first_;
};

// Calls back when the task is done. If it fails, the failure is logged and nobody is called.
struct AwaitableCallbackExtensions {
    static Task<> Callback(Task<> task, CallbackVoid callback) {
        co_await task;
        if (callback) {
            callback();
        }
    }
    template <class T> static Task<> Callback(Task<T> task, GenericCallback<T> callback) {
        co_await task;
        if (callback) {
            callback(task.result());
        }
    }
};

} // namespace framework
