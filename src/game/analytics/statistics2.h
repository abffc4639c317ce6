#pragma once

#include "framework/native/statistics_parameters.h"
#include "game/fwd.h"
#include "game/shops/in_app_product.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace game {

enum class FirstSessionFinishReason { Completed, Skipped };

struct RealMoneyPayment {
    std::string productId;
    std::optional<InAppPrice> price;
    std::string category;
    OptionalText transactionId; // of the store, once it is paid
};

struct InnerMoneyPayment {
    std::string productId;
    int quantity = 1;
    int amount = 0; // of the currency
    std::string currency;
    std::string category; // where it began
};

struct StatisticsUserData {
    std::string playerId;
    int launch = 1;
    int level = 0; // that the player plays next
};

// One analytics service. It ignores what it doesn't override.
//
// All providers get the caller's own parameters, one after another. What one adds to them the next
// ones see, and so does the caller. There may be none.
class IStatisticsProvider {
public:
    virtual ~IStatisticsProvider() = default;

    virtual void setUserData(const StatisticsUserData&) {}
    virtual void logLevelUp(int /*newLevel*/) {}
    virtual void logRealMoneyPaymentCancel(const RealMoneyPayment&, StatisticsParameters*) {}
    virtual void logRealMoneyPaymentInitiated(const RealMoneyPayment&, StatisticsParameters*) {}
    virtual void logRealMoneyPayment(const RealMoneyPayment&, StatisticsParameters*) {}
    virtual void logInnerMoneyPayment(const InnerMoneyPayment&, StatisticsParameters*) {}
    virtual void logFlowPoint(const std::string& /*category*/, const std::string& /*name*/) {}
    virtual void logLevelWin(int /*level*/, StatisticsParameters*) {}
    virtual void logLevelLose(int /*level*/, StatisticsParameters*) {}
    // The duration is in milliseconds, or -1.
    virtual void logFirstSessionStep(int /*id*/, const std::string& /*name*/,
                                     std::int64_t /*duration*/) {}
    virtual void logEvent(const std::string& /*name*/, StatisticsParameters*) {}
    virtual void logFirstSessionFinish(FirstSessionFinishReason, int /*lastId*/,
                                       const std::string& /*lastName*/) {}
    virtual void logServiceEvent(const std::string& /*type*/) {}
    virtual void logAhaMoment() {}
    virtual void setCustomValue(const std::string& /*key*/, const StatisticsParameters::Value&) {}
};

// The one door for everything that analytics should know. It tells each provider, in the order in
// which they were added; a failure of one is logged and stops no other.
struct Statistics2 {
    static void addProvider(std::shared_ptr<IStatisticsProvider> provider);
    // From now on providers learn who plays.
    static void init();
    static void setPlayerContext(StatisticsUserData data);
    static const StatisticsUserData* userData(); // null before the first login
    // Providers learn of it at once, also before `init`.
    static void setUserData(StatisticsUserData data);
    static int currentLevel(); // 0 then
    // Silences everything but who plays.
    static bool& doNotReport();

    // Only upwards, and only once somebody plays.
    static void logLevelUp(int newLevel);
    static void logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                          StatisticsParameters* parameters = nullptr);
    static void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                             StatisticsParameters* parameters = nullptr);
    static void logRealMoneyPayment(const RealMoneyPayment& payment,
                                    StatisticsParameters* parameters = nullptr);
    static void logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                     StatisticsParameters* parameters = nullptr);
    static void logFlowPoint(const std::string& category, const std::string& name);
    static void logLevelWin(int level, StatisticsParameters* parameters = nullptr);
    static void logLevelLose(int level, StatisticsParameters* parameters = nullptr);
    static void logFirstSessionStep(int id, const std::string& name, std::int64_t duration);
    static void logEvent(const std::string& name, StatisticsParameters* parameters = nullptr);
    static void logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                                      const std::string& lastName);
    static void logServiceEvent(const std::string& type);
    static void logAhaMoment();
    static void setCustomValue(const std::string& key, const StatisticsParameters::Value& value);
};

} // namespace game
