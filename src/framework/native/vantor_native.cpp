/*
 * Gives callbacks text ids and leads the plug-in's answers back to them, beside two small phone
 * services. registerCallback stores the delegate under a fresh id; the answer comes as JSON text
 * to messageFireCallback, which finds the delegate by that id and calls it with the payload. An
 * answer that lacks either field, or whose id is unknown, is dropped without a log.
 */
#include "framework/native/vantor_native.h"

#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/json/json_object.h"
#include "framework/native/java_method.h"
#include "framework/ui/persistent_component.h"

#include <fmt/format.h>

namespace framework {

namespace {

ProcessValue<bool> nativeReviews;

} // namespace

void VantorNative::describe(ComponentClass& c) {
    c.operation("messageFireCallback", &VantorNative::messageFireCallback);
}

VantorNative& VantorNative::instance() {
    return persistentComponent<VantorNative>("VantorNativeObject");
}

std::string VantorNative::registerCallback(Delegate<std::string> callback) {
    std::string id = fmt::format("cb{}", nextCallbackId_++);
    stringCallbacks_[id] = std::move(callback);
    return id;
}

void VantorNative::messageFireCallback(std::string text) {
    JSONObject json(text);
    if (!json.hasKey("callbackId") || !json.hasKey("payload")) {
        return;
    }
    // Taken out of the map before it runs, so a second answer with the same id finds nothing and
    // the callback may register new ones meanwhile.
    if (auto waiting = stringCallbacks_.extract(json.getText("callbackId"))) {
        waiting.mapped()(json.getText("payload"));
    }
}

int VantorNative::getTimezoneOffset() {
    // Seconds to whole minutes: 19800 gives 330, -12600 gives -210.
    return gameClock().zoneSeconds(gameClock().utcMilliseconds()) / 60;
}

bool& VantorNative::androidNativeReviewsEnabled() { return *nativeReviews; }

bool VantorNative::tryToShowNativeReview() {
    if (!*nativeReviews) {
        return false;
    }
    try {
        JavaMethod::get("com/quenlo/player/ReviewApp", "showNativeAppReview",
                        JavaMethod::Type::Bool)
            .callBool(); // whether the system really shows it, it tells nobody
        return true;
    } catch (const std::exception& failure) {
        logFailure(failure);
        return false;
    }
}

} // namespace framework
