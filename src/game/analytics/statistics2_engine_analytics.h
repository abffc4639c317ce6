#pragma once

#include "game/analytics/statistics2.h"

namespace game {

// The little that the engine's own analytics are told.
class Statistics2_EngineAnalytics final : public IStatisticsProvider {
public:
    void setUserData(const StatisticsUserData& data) override;
    void logLevelUp(int newLevel) override;
    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, StatisticsParameters*) override;
    void logRealMoneyPayment(const RealMoneyPayment& payment, StatisticsParameters*) override;
    void logInnerMoneyPayment(const InnerMoneyPayment& payment, StatisticsParameters*) override;
    void logFlowPoint(const std::string& category, const std::string& name) override;
    void logLevelWin(int level, StatisticsParameters*) override;
    void logLevelLose(int level, StatisticsParameters*) override;
};

} // namespace game
