#include "game/analytics/statistics2_firebase.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/native/sdk_parcel.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

ProcessValue<bool> isPlayerIdSet; // once for each start of the game, whoever plays later

void sendParcel(const char* method, std::optional<JSONObject> arguments = {},
                const StatisticsParameters* parameters = nullptr) {
    SdkParcel::forAnalytics(method, std::move(arguments), parameters)
        .send("com/quenlo/analytics/firebase/UFirebaseAnalytics");
}

std::string converted(std::string name) {
    std::transform(name.begin(), name.end(), name.begin(), [](char letter) {
        return letter == ' '                    ? '_'
               : letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a')
                                                : letter;
    });
    return name;
}

} // namespace

Statistics2_Firebase::Statistics2_Firebase() { sendParcel("init"); }

void Statistics2_Firebase::setUserData(const StatisticsUserData& data) {
    launch = data.launch;
    if (!std::exchange(*isPlayerIdSet, true)) {
        JSONObject user;
        user.set("userId", data.playerId);
        sendParcel("setUserId", user);
    }
}

void Statistics2_Firebase::logLevelUp(int newLevel) {
    send("level_up", {{"level", newLevel}}, nullptr);
}

void Statistics2_Firebase::logRealMoneyPayment(const RealMoneyPayment& payment,
                                               StatisticsParameters* callers) {
    if (!payment.price) {
        logError("A payment without a price: " + payment.productId);
        return;
    }
    NamedEvents::logRealMoneyPayment(payment, callers);
}

void Statistics2_Firebase::logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                                                 const std::string& lastName) {
    send(reason == FirstSessionFinishReason::Completed ? "First Session Completed"
                                                       : "First Session Skipped",
         {{"stepId", lastId}, {"stepName", lastName}}, nullptr);
}

void Statistics2_Firebase::setCustomValue(const std::string& key,
                                          const StatisticsParameters::Value& value) {
    JSONObject pair;
    pair.set("key", converted(key));
    pair.set("value", value.toString());
    sendParcel("setCustomValue", pair);
}

void Statistics2_Firebase::send(const std::string& name, StatisticsParameters own,
                                StatisticsParameters* callers) {
    if (callers) {
        own.appendTo(*callers);
    }
    JSONObject event;
    event.set("event", converted(name));
    sendParcel("logEvent", event, callers ? callers : &own);
}

} // namespace game
