/*
 * Turns the calls of the IStatisticsProvider interface into named events with parameters and
 * passes each to the single virtual method `send`. A derived class implements `send` for its own
 * service and may override single calls that need another form. The launch number arrives through
 * `setUserData` and goes into the parameters of each event made here, so user data should come
 * before the events.
 */
#pragma once

#include "game/analytics/statistics2.h"

namespace game {

// "4.99USD"
std::string fullPrice(const InAppPrice& price);
// Of one with a price and a transaction.
JSONObject purchaseArguments(const RealMoneyPayment& payment);

// A provider that knows events by their names. What happens gets these names and parameters, unless
// the derived class has a better way to tell it.
class NamedEvents : public IStatisticsProvider {
public:
    // A derived class that overrides this has to call it or set `launch` itself, or its events
    // keep -1.
    void setUserData(const StatisticsUserData& data) override { launch = data.launch; }
    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                   StatisticsParameters* callers) override {
        send("Purchase Canceled", parametersOf(payment), callers);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                      StatisticsParameters* callers) override {
        send("Purchase Initiated", parametersOf(payment), callers);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment,
                             StatisticsParameters* callers) override {
        send("Purchase Finished", parametersOf(payment), callers);
    }
    void logInnerMoneyPayment(const InnerMoneyPayment& payment,
                              StatisticsParameters* callers) override {
        send("Inner Purchase", parametersOf(payment), callers);
    }
    // Category "Shop" and name "Open" give the id "Shop - Open", so the pair can be matched as one
    // value.
    void logFlowPoint(const std::string& category, const std::string& name) override {
        send("Flow Point",
             {{"launch", launch},
              {"category", category},
              {"name", name},
              {"id", category + " - " + name}},
             nullptr);
    }
    // The level is the one the caller names, which may differ from `Statistics2::currentLevel()`,
    // used for payments and plain events.
    void logLevelWin(int level, StatisticsParameters* callers) override {
        send("Level Win", {{"launch", launch}, {"level", level}}, callers);
    }
    void logLevelLose(int level, StatisticsParameters* callers) override {
        send("Level Lose", {{"launch", launch}, {"level", level}}, callers);
    }
    void logFirstSessionStep(int id, const std::string& name, std::int64_t duration) override {
        send("First Session Step", parametersOfStep(id, name, duration), nullptr);
    }
    // The name goes out as the caller gave it, so it should not be one of the fixed names used
    // here.
    void logEvent(const std::string& name, StatisticsParameters* callers) override {
        send(name, {{"launch", launch}, {"level", Statistics2::currentLevel()}}, callers);
    }
    void logServiceEvent(const std::string& type) override {
        send("Service Event", {{"launch", launch}, {"type", type}}, nullptr);
    }
    void logAhaMoment() override { send("Aha Moment", {{"launch", launch}}, nullptr); }

protected:
    StatisticsParameters parametersOf(const RealMoneyPayment& payment) const;
    StatisticsParameters parametersOf(const InnerMoneyPayment& payment) const;
    StatisticsParameters parametersOfStep(int id, const std::string& name,
                                          std::int64_t duration) const;

    // Stays -1 until the first user data arrives.
    int launch = -1;

private:
    // `own` is a copy that the derived class may change or move from. `callers` belongs to the
    // caller and may be null, as it is for flow points and service events, so check it before use.
    virtual void send(const std::string& name, StatisticsParameters own,
                      StatisticsParameters* callers) = 0;
};

} // namespace game
