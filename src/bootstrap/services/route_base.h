#pragma once

#include "bootstrap/fwd.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/signals/subject_context.h"

#include <memory>
#include <utility>

namespace bootstrap {

// A way through several steps that ends with one answer, or with none: `RouteBase<>`. It subscribes
// to everything on its context, which is released as soon as it has called back. That happens once in
// its life, so each run is a new object.
template <class... Result> class RouteBase {
public:
    virtual ~RouteBase() = default;

    const std::shared_ptr<ManualSubjectContext>& context() const { return context_; }

    void start(Delegate<Result...> newCallback) {
        context_ = std::make_shared<ManualSubjectContext>();
        callback_ = std::move(newCallback);
        performFirstAction();
    }
    Task<Result...> startAsync() {
        AwaitableCallback<Result...> ended;
        start(ended);
        return ended.Async();
    }

protected:
    void callCallback(Result... result) {
        if (std::exchange(callbackCalled_, true)) {
            return;
        }
        onEnd();
        // Whoever is called may let go of this route.
        std::shared_ptr<ManualSubjectContext> context = context_;
        if (Delegate<Result...> callback = callback_) {
            callback(std::move(result)...);
        }
        context->unsubscribeAll();
    }

private:
    virtual void onEnd() {}
    virtual void performFirstAction() = 0;

    std::shared_ptr<ManualSubjectContext> context_;
    Delegate<Result...> callback_;
    bool callbackCalled_ = false;
};

} // namespace bootstrap
