#include "game/analytics/statistics2_engine_analytics.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"

#include <fmt/format.h>

namespace game {

namespace {

void record(const std::string& event, const StatisticsParameters& parameters = {}) {
    JsonMap values;
    for (const auto& [key, value] : parameters.values()) {
        values.set(key, value->text() ? JsonValue(*value->text()) : JsonValue(*value->number()));
    }
    platform().analytics->recordEvent(event, values);
}

// So that they are listed in their order: "0007".
std::string levelText(int level) { return fmt::format("{:04}", level); }

void recordPayment(const char* event, const RealMoneyPayment& payment) {
    record(event, {{"category", payment.category},
                   {"productId", payment.productId},
                   {"level", levelText(Statistics2::currentLevel())}});
}

} // namespace

void Statistics2_EngineAnalytics::setUserData(const StatisticsUserData& data) {
    platform().analytics->setUserId(data.playerId);
}

void Statistics2_EngineAnalytics::logLevelUp(int newLevel) {
    record("LevelUp", {{"level", levelText(newLevel)}});
}

void Statistics2_EngineAnalytics::logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                                            StatisticsParameters*) {
    recordPayment("Payment.Cancel", payment);
}

void Statistics2_EngineAnalytics::logRealMoneyPayment(const RealMoneyPayment& payment,
                                                      StatisticsParameters*) {
    recordPayment("Payment.Success", payment);
}

void Statistics2_EngineAnalytics::logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                                       StatisticsParameters*) {
    record("InnerPayment", {{"category", payment.category},
                            {"productId", payment.productId},
                            {"level", levelText(Statistics2::currentLevel())},
                            {"price", payment.amount}});
}

void Statistics2_EngineAnalytics::logFlowPoint(const std::string& category,
                                               const std::string& name) {
    record(category + " - " + name);
}

void Statistics2_EngineAnalytics::logLevelWin(int level, StatisticsParameters*) {
    record("LevelWin", {{"level", levelText(level)}});
}

void Statistics2_EngineAnalytics::logLevelLose(int level, StatisticsParameters*) {
    record("LevelLose", {{"level", levelText(level)}});
}

} // namespace game
