#pragma once

#include "game/analytics/statistics2.h"

#include <string>
#include <vector>

namespace game {

// Another service that tells where players come from.
class Statistics2_Kochava final : public IStatisticsProvider {
public:
    struct Config {
        bool isDebug = false; // logs each message
        std::string appToken;
        std::vector<std::string> events; // that it is told of
    };
    explicit Statistics2_Kochava(Config config);

    void logRealMoneyPayment(const RealMoneyPayment& payment, StatisticsParameters*) override;
    void logInnerMoneyPayment(const InnerMoneyPayment& payment, StatisticsParameters*) override;
    void logLevelWin(int level, StatisticsParameters*) override;
    void logEvent(const std::string& name, StatisticsParameters* parameters) override;
    void logAhaMoment() override;

private:
    void send(const char* message, const JSONObject& arguments,
              const StatisticsParameters* parameters = nullptr) const;
    void sendEvent(const std::string& name, const StatisticsParameters* parameters = nullptr) const;

    Config config_;
};

} // namespace game
