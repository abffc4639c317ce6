#pragma once

#include "engine/values/ordered_map.h"
#include "framework/native/sdk_parcel.h"
#include "game/analytics/statistics2.h"

#include <functional>
#include <string>

namespace game {

// Tells which advertisement brought a player, by events that have a token there.
//
// The native plug-in doesn't know this service, so initStatistics leaves it out. Whoever publishes the
// game with its library adds it there.
class Statistics2_Adjust final : public IStatisticsProvider {
public:
    struct Event {
        std::string token;
        bool sendParameters = false;
    };
    struct Config {
        bool isDebug = false; // logs each message
        std::string appToken;
        OrderedMap<std::string, Event> events;
        bool automaticDelivery = true; // of what the game reports; otherwise direct events only
        std::function<void(const SdkParcel&)> sdk; // the library; without it all is lost
    };
    static constexpr const char* EVENT_ID_REAL_PAYMENT = "adjust:real_payment"; // to name its token

    explicit Statistics2_Adjust(Config config);
    ~Statistics2_Adjust() override;

    void logRealMoneyPayment(const RealMoneyPayment& payment, StatisticsParameters*) override;
    void logEvent(const std::string& name, StatisticsParameters* parameters) override;

    // Through the provider that was made last. `payload` is what it tells beside the parameters.
    static void logDirectEvent(const std::string& name,
                               const StatisticsParameters* parameters = nullptr,
                               JSONObject payload = {});

private:
    void send(const char* message, const JSONObject& arguments,
              const StatisticsParameters* parameters = nullptr) const;
    const Event* getEventConfig(const std::string& name) const;

    Config config_;
};

} // namespace game
