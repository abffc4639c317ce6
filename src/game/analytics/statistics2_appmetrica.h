#pragma once

#include "game/analytics/statistics2.h"

#include <functional>
#include <memory>
#include <string>

namespace game {

// Another service that counts events, all of them.
class Statistics2_AppMetrica final : public IStatisticsProvider {
public:
    struct Config {
        std::string apiKey;
        bool isDebug = false;                                       // logs each message
        std::function<void(StatisticsParameters&)> extraDataWriter; // adds to each event
    };
    explicit Statistics2_AppMetrica(Config config);
    ~Statistics2_AppMetrica() override;
    // Begins to count, once.
    void performInit();

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, StatisticsParameters*) override;
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                      StatisticsParameters*) override;
    // Each transaction once, also after a restart.
    void logRealMoneyPayment(const RealMoneyPayment& payment,
                             StatisticsParameters* parameters) override;
    void logInnerMoneyPayment(const InnerMoneyPayment& payment, StatisticsParameters*) override;
    void logFirstSessionStep(int id, const std::string& name, std::int64_t duration) override;
    void logEvent(const std::string& name, StatisticsParameters* parameters) override;
    void logAhaMoment() override;

    // Through the provider that counts, if there is any.
    static void logDirectEvent(const std::string& name, StatisticsParameters parameters = {});

private:
    void send(const char* message, const JSONObject& arguments,
              const StatisticsParameters* parameters = nullptr) const;
    void sendEvent(const std::string& name, StatisticsParameters parameters = {}) const;

    Config config_;
    bool isInitMade_ = false;
};

} // namespace game
