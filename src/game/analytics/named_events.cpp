/*
 * Builds the parameter sets and the purchase JSON that providers send for payments and
 * first-session steps. The `launch` value comes from the provider itself, and the level of a
 * payment comes from the user data in Statistics2, which gives 0 while there is no user.
 */
#include "game/analytics/named_events.h"

namespace game {

std::string fullPrice(const InAppPrice& price) { return price.amount.ToString() + price.currency; }

// Both optional values are read without a check, so the caller must make sure that they are set.
JSONObject purchaseArguments(const RealMoneyPayment& payment) {
    JSONObject arguments;
    arguments.set("event", "Purchase");
    arguments.set("transaction", *payment.transactionId);
    arguments.set("category", payment.category);
    arguments.set("price", payment.price->amount.toFloat());
    arguments.set("productId", payment.productId);
    arguments.set("currency", payment.price->currency);
    return arguments;
}

StatisticsParameters NamedEvents::parametersOf(const RealMoneyPayment& payment) const {
    StatisticsParameters parameters{{"launch", launch},
                                    {"level", Statistics2::currentLevel()},
                                    {"productId", payment.productId},
                                    {"category", payment.category}};
    // Without a known price the key is left out, so that no empty or zero price is reported.
    if (payment.price) {
        parameters.set("price", fullPrice(*payment.price));
    }
    return parameters;
}

StatisticsParameters NamedEvents::parametersOf(const InnerMoneyPayment& payment) const {
    return {{"launch", launch},
            {"level", Statistics2::currentLevel()},
            {"productId", payment.productId},
            {"category", payment.category},
            {"price", payment.amount},
            {"quantity", payment.quantity},
            {"type", payment.currency}};
}

StatisticsParameters NamedEvents::parametersOfStep(int id, const std::string& name,
                                                   std::int64_t duration) const {
    return {{"launch", launch},
            {"stepId", id},
            {"stepName", name},
            {"stepDuration", static_cast<std::int32_t>(duration)}};
}

} // namespace game
