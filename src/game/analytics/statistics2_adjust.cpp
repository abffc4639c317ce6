/*
 * Turns the game's events and payments into messages for an attribution library, which the
 * configuration passes in as a function. A report goes out only if the configuration holds a token
 * for it, so getEventConfig is the filter before send. The constructor sends Init and makes the
 * new provider the one that the static logDirectEvent uses; the destructor takes that back.
 */
#include "game/analytics/statistics2_adjust.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "game/analytics/named_events.h"

#include <fmt/format.h>

#include <utility>

namespace game {

namespace {

constexpr const char* TOKEN_KEY = "token";

ProcessValue<Statistics2_Adjust*> lastAdjust;

} // namespace

Statistics2_Adjust::Statistics2_Adjust(Config config) : config_(std::move(config)) {
    JSONObject keys;
    keys.set("appToken", config_.appToken);
    keys.set("isDebug", config_.isDebug);
    if (config_.sdk) {
        // The log needn't know the token.
        config_.sdk(SdkParcel::forAnalytics("Init", keys, nullptr));
    }
    *lastAdjust = this;
}

Statistics2_Adjust::~Statistics2_Adjust() {
    // An older provider may die after a newer one was made; then the pointer names the newer one
    // and must stay.
    if (lastAdjust.exists() && *lastAdjust == this) {
        *lastAdjust = nullptr;
    }
}

void Statistics2_Adjust::send(const char* message, const JSONObject& arguments,
                              const StatisticsParameters* parameters) const {
    if (config_.sdk) {
        config_.sdk(SdkParcel::forAnalytics(message, arguments, parameters));
    }
    if (config_.isDebug) {
        logInfo(fmt::format("Adjust: {} {} params:{}", message, arguments.ToString(),
                            StatisticsParameters::convertToString(parameters)));
    }
}

const Statistics2_Adjust::Event* Statistics2_Adjust::getEventConfig(const std::string& name) const {
    auto known = config_.events.find(name);
    return known == config_.events.end() ? nullptr : &known->second;
}

void Statistics2_Adjust::logRealMoneyPayment(const RealMoneyPayment& payment,
                                             StatisticsParameters*) {
    const Event* event = getEventConfig(EVENT_ID_REAL_PAYMENT);
    // Lacking a token, a price or a transaction id, the payment is dropped without a word in the
    // log.
    if (event && payment.price && payment.transactionId) {
        JSONObject arguments;
        arguments.set(TOKEN_KEY, event->token);
        arguments.set("transaction", *payment.transactionId);
        arguments.set("price", payment.price->amount.toFloat());
        arguments.set("productId", payment.productId);
        arguments.set("currency", payment.price->currency);
        send("RealPayment", arguments);
    }
}

void Statistics2_Adjust::logEvent(const std::string& name, StatisticsParameters* parameters) {
    const Event* event = config_.automaticDelivery ? getEventConfig(name) : nullptr;
    if (event) {
        JSONObject arguments;
        arguments.set(TOKEN_KEY, event->token);
        // The name isn't sent, since the token stands for it. Parameters follow only where the
        // event's configuration asks for them.
        send("Event", arguments, event->sendParameters ? parameters : nullptr);
    }
}

void Statistics2_Adjust::logDirectEvent(const std::string& name,
                                        const StatisticsParameters* parameters,
                                        JSONObject payload) {
    const Statistics2_Adjust* provider = *lastAdjust;
    if (const Event* event = provider ? provider->getEventConfig(name) : nullptr) {
        // `payload` is a copy, so the token doesn't reach the caller's object. Neither
        // automaticDelivery nor sendParameters is asked on this way.
        payload.set(TOKEN_KEY, event->token);
        provider->send("Event", payload, parameters);
    }
}

} // namespace game
