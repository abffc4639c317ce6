/*
 * Reports events, payments and tutorial steps to AppMetrica through its native plug-in. Each
 * report becomes a named event: sendEvent lets extraDataWriter add to the parameters and passes
 * them to send, which builds the parcel and, with isDebug, logs it. A finished payment also goes
 * out as a RealPayment message, and KeyValue holds the ids of those already reported. performInit
 * sends the key and makes this provider the one that logDirectEvent uses, so direct events before
 * it are dropped.
 */
#include "game/analytics/statistics2_appmetrica.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/native/sdk_parcel.h"
#include "framework/storage/key_value.h"
#include "game/analytics/named_events.h"

#include <fmt/format.h>

#include <utility>

namespace game {

namespace {

constexpr const char* KEY_TRANSACTIONS = "vantor.appmetrica.transactions";

ProcessValue<Statistics2_AppMetrica*> instance;

StatisticsParameters parametersOf(const RealMoneyPayment& payment) {
    StatisticsParameters parameters{{"productId", payment.productId},
                                    {"category", payment.category}};
    if (payment.price) {
        parameters.set("price", fullPrice(*payment.price));
    }
    return parameters;
}

// Answers false for a transaction that was reported before.
bool rememberTransaction(const std::string& id) {
    std::string reported = KeyValue::readString(KEY_TRANSACTIONS); // "id,id"
    // The commas around both sides let only whole ids match: with "112,5" stored, "12" is looked
    // for as ",12," in ",112,5," and isn't found, while "5" is.
    if (("," + reported + ",").find("," + id + ",") != std::string::npos) {
        return false;
    }
    KeyValue::writeString(KEY_TRANSACTIONS, reported.empty() ? id : reported + "," + id);
    // Flushed before the payment is sent, so that a restart right after sending finds the id
    // already stored.
    KeyValue::flush();
    return true;
}

} // namespace

Statistics2_AppMetrica::Statistics2_AppMetrica(Config config) : config_(std::move(config)) {}

Statistics2_AppMetrica::~Statistics2_AppMetrica() {
    // Only performInit sets the pointer, so a provider that was never started leaves it as it is.
    if (instance.exists() && *instance == this) {
        *instance = nullptr;
    }
}

void Statistics2_AppMetrica::performInit() {
    // std::exchange sets the flag and answers its old value, so a second call sends no second
    // Init.
    if (!std::exchange(isInitMade_, true)) {
        JSONObject keys;
        keys.set("apiKey", config_.apiKey);
        SdkParcel::forAnalytics("Init", keys, nullptr)
            .send("com/quenlo/analytics/appmetrica/UAppMetrica"); // the log needn't know the key
        *instance = this;
    }
}

void Statistics2_AppMetrica::send(const char* message, const JSONObject& arguments,
                                  const StatisticsParameters* parameters) const {
    SdkParcel::forAnalytics(message, arguments, parameters)
        .send("com/quenlo/analytics/appmetrica/UAppMetrica");
    if (config_.isDebug) {
        logInfo(fmt::format("AppMetrica: {} {}/{}", message, arguments.ToString(),
                            StatisticsParameters::convertToString(parameters)));
    }
}

void Statistics2_AppMetrica::sendEvent(const std::string& name,
                                       StatisticsParameters parameters) const {
    // `parameters` is this call's own copy, so what the writer adds reaches neither the caller nor
    // the next provider.
    if (config_.extraDataWriter) {
        config_.extraDataWriter(parameters);
    }
    JSONObject arguments;
    arguments.set("event", name);
    send("Event", arguments, &parameters);
}

void Statistics2_AppMetrica::logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                                       StatisticsParameters*) {
    sendEvent("Purchase Canceled", parametersOf(payment));
}

void Statistics2_AppMetrica::logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                                          StatisticsParameters*) {
    sendEvent("Purchase Initiated", parametersOf(payment));
}

void Statistics2_AppMetrica::logRealMoneyPayment(const RealMoneyPayment& payment,
                                                 StatisticsParameters* parameters) {
    // rememberTransaction comes last because it writes: a payment that still lacks its price
    // mustn't be marked as reported, or a later, complete report of it would be refused.
    if (!payment.price || !payment.transactionId || !rememberTransaction(*payment.transactionId)) {
        return;
    }
    send("RealPayment", purchaseArguments(payment));

    // Collected in a fresh set, because the caller's parameters go on to the other providers and
    // shouldn't gain these.
    StatisticsParameters all;
    if (parameters) {
        parameters->appendTo(all);
    }
    StatisticsParameters{{"inapp_id", payment.productId},
                         {"currency", payment.price->currency},
                         {"price", payment.price->amount.ToString()},
                         {"price_full", fullPrice(*payment.price)},
                         {"inapp_type", payment.category},
                         {"transaction", *payment.transactionId}}
        .appendTo(all);
    sendEvent("payment_succeed", std::move(all));
}

void Statistics2_AppMetrica::logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                                  StatisticsParameters*) {
    sendEvent("inner_currency_transaction", {{"productId", payment.productId},
                                             {"category", payment.category},
                                             {"price", payment.amount},
                                             {"quantity", payment.quantity},
                                             {"currency", payment.currency}});
}

void Statistics2_AppMetrica::logFirstSessionStep(int id, const std::string& name,
                                                 std::int64_t duration) {
    // Step 3 named "shop" gives step_number 3 and step "3_shop". A duration of -1 survives the
    // cast unchanged.
    sendEvent("tutorial", {{"step_number", id},
                           {"step", fmt::format("{}_{}", id, name)},
                           {"step_duration", static_cast<std::int32_t>(duration)}});
}

void Statistics2_AppMetrica::logEvent(const std::string& name, StatisticsParameters* parameters) {
    // No parameters count as an empty set, so that extraDataWriter still has something to add to.
    sendEvent(name, parameters ? *parameters : StatisticsParameters());
}

void Statistics2_AppMetrica::logAhaMoment() { sendEvent("tutorial_finish"); }

void Statistics2_AppMetrica::logDirectEvent(const std::string& name,
                                            StatisticsParameters parameters) {
    if (const Statistics2_AppMetrica* provider = *instance) {
        provider->sendEvent(name, std::move(parameters));
    }
}

} // namespace game
