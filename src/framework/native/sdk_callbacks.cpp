/*
 * Matches replies from Java with the callbacks that wait for them. registerCallback() stores one
 * and returns its number for the request; the reply comes as text to onParcelCallback(), goes over
 * to the main thread and ends in processParcel(), which finds the callback by that number. The
 * callbacks are kept in a process-wide table, not in the component.
 */
#include "framework/native/sdk_callbacks.h"

#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/loading/loading_task.h"
#include "framework/loading/loading_task_runner.h"
#include "framework/time/threads.h"
#include "framework/ui/persistent_component.h"

#include <fmt/format.h>

#include <map>
#include <utility>

namespace framework {

namespace {

struct Pending {
    std::map<int, ParcelCallback> callbacks;
    int nextId = 1;
    bool isInit = false;
};
ProcessValue<Pending> pending;

} // namespace

void SdkCallbacks::describe(ComponentClass& c) {
    c.operation("onParcelCallback", &SdkCallbacks::onParcelCallback);
}

void SdkCallbacks::init() {
    pending->isInit = true;
    persistentComponent<SdkCallbacks>(GAME_OBJECT_NAME);
}

LoadingTaskPtr SdkCallbacks::getLoadingTask() {
    return LoadingTaskSimple::createSync([] { init(); });
}

LoadingTaskV2Ptr SdkCallbacks::getLoadingTaskV2() {
    return LoadingTasksExtensions::toV2(getLoadingTask(), GAME_OBJECT_NAME);
}

int SdkCallbacks::registerCallback(ParcelCallback callback) {
    // A forgotten init() is logged and made up for here, so the registration still counts.
    if (!pending->isInit) {
        logError("Init must be called before using method");
        init();
    }
    pending->callbacks.emplace(pending->nextId, std::move(callback));
    return pending->nextId++;
}

void SdkCallbacks::unregisterCallback(int id) { pending->callbacks.erase(id); }

void SdkCallbacks::processCallback(int id, const JSONObject& arguments) {
    SdkParcel parcel;
    parcel.arguments = arguments;
    parcel.data.emplace().set("callback", id);
    processParcel(parcel);
}

void SdkCallbacks::onParcelCallback(std::string text) {
    // The text is parsed at once, on the calling thread; only the callback is left for the main
    // one.
    UIThread::switchToUiThread(
        [parcel = JSONObject::read<SdkParcel>(JSONObject(text))] { processParcel(parcel); });
}

void SdkCallbacks::processParcel(const SdkParcel& parcel) {
    int id = parcel.data ? parcel.data->getInt("callback") : 0;
    // Taken out before the call, so a second reply with the same number finds nothing. Numbers
    // begin at 1, so the 0 of a parcel without data matches none.
    auto waiting = pending->callbacks.extract(id);
    if (!waiting) {
        logError(fmt::format("Missing callback id={}", id));
        return;
    }
    attempt([&] { waiting.mapped()(parcel); });
}

} // namespace framework
