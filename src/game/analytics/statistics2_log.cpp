#include "game/analytics/statistics2_log.h"

#include "engine/values/log.h"
#include "game/player/shortened.h"

#include <fmt/format.h>

namespace game {

namespace {

template <class... Args> void line(fmt::format_string<Args...> format, Args&&... args) {
    logInfo("[Statistics2] " + fmt::format(format, std::forward<Args>(args)...));
}

std::string text(const StatisticsParameters::Value& value) {
    return (value.text() ? "(string)" : "(int)") + value.toString();
}

std::string text(const StatisticsParameters* parameters) {
    if (!parameters) {
        return "NO-PARAMETERS";
    }
    std::string all;
    if (parameters->accumulatedValue) {
        all = "Sum: " + text(*parameters->accumulatedValue) + "\t";
    }
    for (const auto& [key, value] : parameters->values()) {
        all += key + "=" + text(*value) + "   ";
    }
    return all;
}

void payment(const char* what, const RealMoneyPayment& payment,
             const StatisticsParameters* parameters) {
    line("{} {} {} category={}\n[Statistics2] {}", what, payment.productId,
         payment.price ? payment.price->toString() : "", payment.category, text(parameters));
}

} // namespace

void Statistics2_Log::setUserData(const StatisticsUserData& data) {
    line("setUserData {} lev={} launch={}", shortened(data.playerId), data.level, data.launch);
}

void Statistics2_Log::logLevelUp(int newLevel) { line("logLevelUp {}", newLevel); }

void Statistics2_Log::logRealMoneyPaymentCancel(const RealMoneyPayment& cancelled,
                                                StatisticsParameters* parameters) {
    payment("logRealMoneyPaymentCancel", cancelled, parameters);
}

void Statistics2_Log::logRealMoneyPaymentInitiated(const RealMoneyPayment& initiated,
                                                   StatisticsParameters* parameters) {
    payment("logRealMoneyPaymentInitiated", initiated, parameters);
}

void Statistics2_Log::logRealMoneyPayment(const RealMoneyPayment& made,
                                          StatisticsParameters* parameters) {
    payment("logRealMoneyPayment", made, parameters);
}

void Statistics2_Log::logInnerMoneyPayment(const InnerMoneyPayment& made,
                                           StatisticsParameters* parameters) {
    line("logInnerMoneyPayment {} {} currency={} category={}\n[Statistics2] {}", made.productId,
         made.amount, made.currency, made.category, text(parameters));
}

void Statistics2_Log::logFlowPoint(const std::string& category, const std::string& name) {
    line("logFlowPoint {} {}", category, name);
}

void Statistics2_Log::logLevelWin(int level, StatisticsParameters* parameters) {
    line("logLevelWin {}\t{}", level, text(parameters));
}

void Statistics2_Log::logLevelLose(int level, StatisticsParameters* parameters) {
    line("logLevelLose {}\t{}", level, text(parameters));
}

void Statistics2_Log::logFirstSessionStep(int id, const std::string& name, std::int64_t duration) {
    line("logFirstSessionStep \n[Statistics2] Step Id: {} \tStep Name: {} \tStep Duration: {}ms",
         id, name, duration);
}

void Statistics2_Log::logEvent(const std::string& name, StatisticsParameters* parameters) {
    line("logEvent {}\t{}", name, text(parameters));
}

void Statistics2_Log::logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                                            const std::string& lastName) {
    line("logFirstSessionFinish {}\n[Statistics2] Step Id: {} \tStep Name: {}", enumName(reason),
         lastId, lastName);
}

void Statistics2_Log::logServiceEvent(const std::string& type) { line("logServiceEvent {}", type); }

void Statistics2_Log::logAhaMoment() { line("logAhaMoment"); }

void Statistics2_Log::setCustomValue(const std::string& key,
                                     const StatisticsParameters::Value& value) {
    line("setCustomValue {}\t{}", key, text(value));
}

} // namespace game
