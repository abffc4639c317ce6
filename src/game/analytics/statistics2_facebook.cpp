#include "game/analytics/statistics2_facebook.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "game/analytics/named_events.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

namespace game {

namespace {

struct Sdk {
    bool isReady = false;
    bool canBeUsed = false;
};
ProcessValue<Sdk> sdk;

JsonMap keys(std::initializer_list<std::pair<std::string_view, JsonValue>> pairs) {
    JsonMap map;
    for (const auto& [key, value] : pairs) {
        map.set(key, value);
    }
    return map;
}

JsonValue text(std::string value) { return JsonValue(std::move(value)); }

// Where there is no price, there is no currency either.
InAppPrice priceOf(const RealMoneyPayment& payment) {
    return payment.price.value_or(InAppPrice{0, "XXX"});
}

JsonMap keysOf(const RealMoneyPayment& payment) {
    return keys({{"fb_content_id", text(payment.productId)},
                 {"fb_currency", text(priceOf(payment).currency)},
                 {"fb_content_type", text(payment.category)},
                 {"category", text(payment.category)}});
}

} // namespace

void Statistics2_Facebook::onSdkReady() {
    sdk->isReady = true;
    sdk->canBeUsed |= platform().social->isInitialised();
}

bool Statistics2_Facebook::canSendEvents() {
    if (!sdk->isReady) {
        logWarning("Trying to send FB events while SDK is not ready");
    }
    return sdk->isReady && sdk->canBeUsed;
}

void Statistics2_Facebook::addDefaults(JsonMap& parameters) const {
    for (const auto& [key, value] :
         {std::pair("launch", launch_), std::pair("level", currentLevel_),
          std::pair("fb_level", currentLevel_)}) {
        if (!parameters.contains(key)) {
            parameters.set(key, JsonValue(value));
        }
    }
}

void Statistics2_Facebook::send(const std::string& name, JsonMap parameters,
                                const StatisticsParameters* callers,
                                std::optional<float> sum) const {
    if (!canSendEvents()) {
        return;
    }
    if (callers) {
        if (!sum && callers->accumulatedValue) {
            if (const std::int32_t* number = callers->accumulatedValue->number()) {
                sum = static_cast<float>(*number);
            } else {
                logWarning("Can't sum value of type String");
            }
        }
        for (const auto& [key, value] : callers->values()) {
            parameters.set(key,
                           value->text() ? JsonValue(*value->text()) : JsonValue(*value->number()));
        }
    }
    addDefaults(parameters);
    platform().social->logEvent(name, sum, parameters);
}

void Statistics2_Facebook::setUserData(const StatisticsUserData& data) {
    launch_ = data.launch;
    currentLevel_ = data.level;
    send("fb_mobile_activate_app", {});
}

void Statistics2_Facebook::logLevelUp(int newLevel) {
    currentLevel_ = std::max(currentLevel_, newLevel);
    send("fb_mobile_level_achieved", keys({{"fb_level", text(std::to_string(newLevel))}}));
}

void Statistics2_Facebook::logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                                     StatisticsParameters* callers) {
    send("Purchase Canceled", keysOf(payment), callers, priceOf(payment).amount.toFloat());
}

void Statistics2_Facebook::logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                                        StatisticsParameters* callers) {
    for (const char* name : {"Purchase Initiated", "fb_mobile_initiated_checkout"}) {
        send(name, keysOf(payment), callers, priceOf(payment).amount.toFloat());
    }
}

void Statistics2_Facebook::logRealMoneyPayment(const RealMoneyPayment& payment,
                                               StatisticsParameters* callers) {
    if (!payment.price || !canSendEvents()) {
        return;
    }
    send("Purchase Finished", keysOf(payment), callers, payment.price->amount.toFloat());
    JsonMap parameters = keysOf(payment);
    addDefaults(parameters);
    platform().social->logPurchase(payment.price->amount.toFloat(), payment.price->currency,
                                   parameters);
}

void Statistics2_Facebook::logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                                StatisticsParameters* callers) {
    for (const char* name : {"Inner Purchase", "fb_mobile_spent_credits"}) {
        send(name,
             keys({{"fb_content_id", text(payment.productId)},
                   {"fb_content_type", text(payment.currency)},
                   {"price", JsonValue(payment.amount)},
                   {"quantity", JsonValue(payment.quantity)},
                   {"category", text(payment.category)}}),
             callers, static_cast<float>(payment.amount));
    }
}

void Statistics2_Facebook::logFlowPoint(const std::string& category, const std::string& name) {
    send("Flow Point", keys({{"category", text(category)},
                             {"name", text(name)},
                             {"fb_content_id", text(category + " - " + name)}}));
}

void Statistics2_Facebook::logLevelWin(int level, StatisticsParameters* callers) {
    send("Level Win", keys({{"level", JsonValue(level)}, {"fb_level", JsonValue(level)}}), callers);
}

void Statistics2_Facebook::logLevelLose(int level, StatisticsParameters* callers) {
    send("Level Lose", keys({{"level", JsonValue(level)}, {"fb_level", JsonValue(level)}}),
         callers);
}

void Statistics2_Facebook::logFirstSessionStep(int id, const std::string& name,
                                               std::int64_t duration) {
    send("First Session Step", keys({{"stepId", JsonValue(id)},
                                     {"stepName", text(name)},
                                     {"stepDuration", JsonValue(duration)}}));
}

void Statistics2_Facebook::logEvent(const std::string& name, StatisticsParameters* callers) {
    send(name, {}, callers);
}

void Statistics2_Facebook::logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                                                 const std::string& lastName) {
    send(reason == FirstSessionFinishReason::Completed ? "First Session Completed"
                                                       : "First Session Skipped",
         keys({{"stepId", JsonValue(lastId)}, {"stepName", text(lastName)}}));
}

void Statistics2_Facebook::logServiceEvent(const std::string& type) {
    send("Service Event", keys({{"type", text(type)}}));
}

void Statistics2_Facebook::logAhaMoment() {
    send("Aha Moment", {});
    send("fb_mobile_tutorial_completion",
         keys({{"fb_content_id", text("aha-moment")}, {"fb_success", JsonValue(1)}}));
}

} // namespace game
