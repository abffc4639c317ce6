#pragma once

#include "game/analytics/statistics2.h"

namespace game {

// For debug builds: one line in the log for everything that is reported.
class Statistics2_Log final : public IStatisticsProvider {
public:
    void setUserData(const StatisticsUserData& data) override;
    void logLevelUp(int newLevel) override;
    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                   StatisticsParameters* parameters) override;
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                      StatisticsParameters* parameters) override;
    void logRealMoneyPayment(const RealMoneyPayment& payment,
                             StatisticsParameters* parameters) override;
    void logInnerMoneyPayment(const InnerMoneyPayment& payment,
                              StatisticsParameters* parameters) override;
    void logFlowPoint(const std::string& category, const std::string& name) override;
    void logLevelWin(int level, StatisticsParameters* parameters) override;
    void logLevelLose(int level, StatisticsParameters* parameters) override;
    void logFirstSessionStep(int id, const std::string& name, std::int64_t duration) override;
    void logEvent(const std::string& name, StatisticsParameters* parameters) override;
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                               const std::string& lastName) override;
    void logServiceEvent(const std::string& type) override;
    void logAhaMoment() override;
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override;
};

} // namespace game
