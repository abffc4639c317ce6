/*
 * Plays the network for tests: send() records the request and works out its answer at once, and
 * release() hands the answers over through the main thread.
 */
#include "engine/services/web.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"

#include <utility>

namespace engine {

Task<WebAnswer> ScriptedWeb::send(WebRequest request) {
    requests.push_back(request);
    TaskSource<WebAnswer> source;
    held_.push_back({source, answer ? answer(request)
                                    : WebAnswer{.outcome = WebAnswer::Outcome::ConnectionError,
                                                .error = "There is no network"}});
    if (!isHeld_) {
        release();
    }
    return source.task();
}

void ScriptedWeb::release() {
    isHeld_ = false;
    // The list is emptied first, so isBusy() is false before the answers are delivered.
    for (Held& held : std::exchange(held_, {})) {
        callOnMainThread([held = std::move(held)] { held.source.complete(held.answer); });
    }
}

} // namespace engine
