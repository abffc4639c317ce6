#include "game/pushes/offline_push_notifications.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/device/device_input.h"
#include "framework/storage/secured_key_value.h"
#include "framework/time/time_utils.h"
#include "framework/values/random.h"
#include "game/pushes/push_notifications.h"

#include <utility>

namespace game {

namespace {

constexpr const char* OFFLINE_PUSH_KEY = "offline.pushes";
constexpr double debugInterval = 3;

struct Storage : JSONSupport {
    OfflinePushNotifications::Scheduled scheduled;

    void fromJSON(const JSONObject& json) override {
        JSONArray pushes = json.getArray("pushes").value_or(JSONArray());
        for (int i = 0; i < pushes.Count(); ++i) {
            JSONObject push = pushes.getObject(i).value_or(JSONObject());
            JSONArray ids = push.getArray("pushIds").value_or(JSONArray());
            std::vector<int>& numbers = scheduled[push.getText("pushCategory")];
            for (int k = 0; k < ids.Count(); ++k) {
                numbers.push_back(ids.getInt(k));
            }
        }
    }
    JSONObject toJSON() const override {
        std::vector<JSONObject> pushes;
        for (const auto& [category, numbers] : scheduled) {
            JSONArray ids; // texts, because not every phone has numbers for them
            for (int number : numbers) {
                ids.Add(std::to_string(number));
            }
            JSONObject& push = pushes.emplace_back();
            push.set("pushCategory", category);
            push.set("pushIds", ids);
        }
        JSONObject json;
        json.set("pushes", JSONArray::toArray(pushes));
        return json;
    }
};

struct State {
    std::optional<Storage> storage;
    std::vector<CallbackVoid> waiting;
    bool isReady = false;
    std::optional<OfflinePushNotifications::Opened> opened;
    int debugPushes = 0;
};
ProcessValue<State> state;

void whenReady(CallbackVoid work) {
    if (state->isReady) {
        work();
    } else {
        state->waiting.push_back(std::move(work));
    }
}

void readOpened() {
    std::optional<Notifications::Opened> opened = platform().notifications->openedBy();
    logInfo(std::string("[PushAndroid] lastNotification ") + (opened ? "True" : "False"));
    if (!opened) {
        return;
    }
    logInfo("[PushAndroid] data " + opened->notification.data);
    logInfo("[PushAndroid] text " + opened->notification.text);
    JSONObject payload(opened->notification.data);
    OptionalText category = payload.getString("category");
    OptionalText variant = payload.getString("variant");
    if (category && variant) {
        state->opened = {*category, *variant};
    }
}

void onPushesReady() {
    logInfo("[PushNotifications] onPushesReady True");
    readOpened();
    state->isReady = true;
    for (const CallbackVoid& work : std::exchange(state->waiting, {})) {
        work();
    }
}

void save() { SecuredKeyValue::writeAsyncLater(OFFLINE_PUSH_KEY, *state->storage); }

void cancel(const std::string& category) {
    for (int number : std::exchange(state->storage->scheduled[category], {})) {
        platform().notifications->cancel(number);
    }
    save();
}

void schedule(const std::string& category, const PushDisplayVariant& variant, std::int64_t time) {
    double seconds = static_cast<double>(time - TimeUtilsMS::DeviceNow()) / 1000;
    if (OfflinePushNotifications::isPushDebugMode()) {
        seconds = debugInterval * ++state->debugPushes;
    }
    if (seconds <= 0) {
        return;
    }
    JSONObject payload;
    payload.set("category", category);
    payload.set("variant", variant.variantId);
    std::optional<int> number = platform().notifications->schedule(
        {variant.title, variant.text, category, payload.ToString()}, seconds);
    if (number) {
        state->storage->scheduled[category].push_back(*number);
    }
}

} // namespace

Task<> OfflinePushNotifications::init() {
    Task<std::optional<Storage>> reading = SecuredKeyValue::readAsync<Storage>(OFFLINE_PUSH_KEY);
    std::optional<Storage> stored = co_await reading;
    state->storage = stored ? std::move(*stored) : Storage();
    PushNotifications::onPushNotificationTokenReady(onPushesReady);
}

void OfflinePushNotifications::schedulePush(const std::string& pushCategory,
                                            std::vector<PushDisplayVariant> variants,
                                            PushDeliveryConfig config) {
    whenReady([pushCategory, variants = std::move(variants), config] {
        cancel(pushCategory);
        for (int i = 0; i < config.totalPushes; ++i) {
            schedule(pushCategory, URandom::getArrayRandomElement(variants),
                     config.firstPushTime + i * config.repeatInterval);
        }
        save();
    });
}

void OfflinePushNotifications::cancelPush(const std::string& pushCategory) {
    whenReady([pushCategory] { cancel(pushCategory); });
}

bool OfflinePushNotifications::isScheduled(const std::string& pushCategory) {
    const Scheduled* all = scheduled();
    if (!all) {
        logError("[Caught] offlinePushStorage is null");
        return false;
    }
    return all->contains(pushCategory) && !all->at(pushCategory).empty();
}

const OfflinePushNotifications::Scheduled* OfflinePushNotifications::scheduled() {
    return state->storage ? &state->storage->scheduled : nullptr;
}

const std::optional<OfflinePushNotifications::Opened>& OfflinePushNotifications::openedFromPush() {
    return state->opened;
}

bool OfflinePushNotifications::isPushDebugMode() {
    return UBuild::isDebugBuild() &&
           platform().preferences->readInt(PUSH_DEBUG_KEY).value_or(0) > 0;
}

} // namespace game
