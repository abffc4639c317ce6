#pragma once

#include "bootstrap/fwd.h"
#include "engine/frame/task.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/signals/subjects.h"

#include <functional>
#include <type_traits>
#include <utility>

namespace bootstrap {

struct SubjectsAsyncExtensions {
    // The first value that fits, also the current one; the default if the context ends before:
    //
    //     Task<int> rich = SubjectsAsyncExtensions::waitForValue(
    //         coins, context, [](int has) { return has >= 100; });
    //     co_await rich;
    template <class T>
    static Task<T> waitForValue(IBehaviorSubjectReadonly<T>& subject, ISubjectContext& context,
                                std::type_identity_t<std::function<bool(const T&)>> condition,
                                std::type_identity_t<T> defaultValue = T()) {
        AwaitableCallback<T> found;
        // Asked no more once it was met: whoever waited may have gone, and what it refers to.
        subject.subscribe(context,
                          [found, condition = std::move(condition)](const T& value) mutable {
                              if (condition && condition(value)) {
                                  condition = nullptr;
                                  found.CallCallback(value);
                              }
                          });
        context.registerSubscription(
            [found, defaultValue = std::move(defaultValue)] { found.CallCallback(defaultValue); });
        return found.Wait();
    }
};

} // namespace bootstrap
