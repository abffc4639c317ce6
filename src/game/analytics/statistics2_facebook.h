#pragma once

#include "engine/values/json.h"
#include "game/analytics/statistics2.h"

#include <optional>

namespace game {

// Speaks to the social network's own library, once that is ready. What comes before is lost.
class Statistics2_Facebook final : public IStatisticsProvider {
public:
    // The social layer tells when the library has started.
    static void onSdkReady();
    static bool canSendEvents();

    void setUserData(const StatisticsUserData& data) override;
    void logLevelUp(int newLevel) override;
    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                   StatisticsParameters* callers) override;
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                      StatisticsParameters* callers) override;
    void logRealMoneyPayment(const RealMoneyPayment& payment,
                             StatisticsParameters* callers) override;
    void logInnerMoneyPayment(const InnerMoneyPayment& payment,
                              StatisticsParameters* callers) override;
    void logFlowPoint(const std::string& category, const std::string& name) override;
    void logLevelWin(int level, StatisticsParameters* callers) override;
    void logLevelLose(int level, StatisticsParameters* callers) override;
    void logFirstSessionStep(int id, const std::string& name, std::int64_t duration) override;
    void logEvent(const std::string& name, StatisticsParameters* callers) override;
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                               const std::string& lastName) override;
    void logServiceEvent(const std::string& type) override;
    void logAhaMoment() override;

private:
    void send(const std::string& name, JsonMap parameters, const StatisticsParameters* callers = {},
              std::optional<float> sum = {}) const;
    void addDefaults(JsonMap& parameters) const;

    int launch_ = -1;
    int currentLevel_ = -1;
};

} // namespace game
