#include "game/analytics/statistics2_kochava.h"

#include "engine/values/log.h"
#include "framework/native/sdk_parcel.h"
#include "game/analytics/named_events.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

Statistics2_Kochava::Statistics2_Kochava(Config config) : config_(std::move(config)) {
    JSONObject keys;
    keys.set("appToken", config_.appToken);
    keys.set("isDebug", config_.isDebug);
    SdkParcel::forAnalytics("Init", keys, nullptr)
        .send("com/quenlo/analytics/kochava/UKochava"); // the log needn't know the token
}

void Statistics2_Kochava::send(const char* message, const JSONObject& arguments,
                               const StatisticsParameters* parameters) const {
    SdkParcel::forAnalytics(message, arguments, parameters)
        .send("com/quenlo/analytics/kochava/UKochava");
    if (config_.isDebug) {
        logInfo(fmt::format("Kochava: {} {}", message, arguments.ToString()));
    }
}

void Statistics2_Kochava::sendEvent(const std::string& name,
                                    const StatisticsParameters* parameters) const {
    JSONObject arguments;
    arguments.set("event", name);
    send("Event", arguments, parameters);
}

void Statistics2_Kochava::logRealMoneyPayment(const RealMoneyPayment& payment,
                                              StatisticsParameters*) {
    if (payment.price && payment.transactionId) {
        JSONObject arguments;
        arguments.set("event", "Purchase");
        arguments.set("transaction", *payment.transactionId);
        arguments.set("price", payment.price->amount.toFloat());
        arguments.set("productId", payment.productId);
        arguments.set("currency", payment.price->currency);
        send("RealPayment", arguments);
    }
}

void Statistics2_Kochava::logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                               StatisticsParameters*) {
    StatisticsParameters parameters{{"productId", payment.productId},
                                    {"category", payment.category},
                                    {"price", payment.amount},
                                    {"quantity", payment.quantity},
                                    {"type", payment.currency}};
    sendEvent("Inner Purchase", &parameters);
}

void Statistics2_Kochava::logLevelWin(int level, StatisticsParameters*) {
    StatisticsParameters parameters{{"level", level}};
    sendEvent("Level Win", &parameters);
}

void Statistics2_Kochava::logEvent(const std::string& name, StatisticsParameters* parameters) {
    if (std::find(config_.events.begin(), config_.events.end(), name) != config_.events.end()) {
        sendEvent(name, parameters);
    }
}

void Statistics2_Kochava::logAhaMoment() { sendEvent("Aha Moment"); }

} // namespace game
