#pragma once

#include "engine/values/log.h"
#include "framework/signals/callbacks.h"

#include <exception>
#include <functional>
#include <memory>
#include <utility>

namespace framework {

// For handing a callback to code that one doesn't trust, such as a plug-in's.
struct CallbackUtilities {
    template <class T> using MethodWithCallback = std::function<void(GenericCallback<T>)>;

    // Passes on only the first call; a failure in it doesn't reach the caller.
    template <class T>
    static GenericCallback<T> protectCallback(GenericCallback<T> originalCallback) {
        return [originalCallback, called = false](T value) mutable {
            if (std::exchange(called, true)) {
                logError("Callback is called more than once");
                return;
            }
            try {
                if (originalCallback) {
                    originalCallback(std::move(value));
                }
            } catch (...) {
                logWarning(describe(std::current_exception()));
            }
        };
    }

    // Calls back with the default value if the method fails.
    template <class T>
    static void callMethodWithCallback(const MethodWithCallback<T>& method,
                                       std::type_identity_t<GenericCallback<T>> originalCallback,
                                       std::type_identity_t<T> defaultValue) {
        GenericCallback<T> callback = protectCallback<T>(std::move(originalCallback));
        try {
            method(callback);
        } catch (...) {
            logFailure(std::current_exception());
            callback(std::move(defaultValue));
        }
    }
};

} // namespace framework
