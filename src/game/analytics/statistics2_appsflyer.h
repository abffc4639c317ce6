#pragma once

#include "engine/values/ordered_map.h"
#include "framework/device/application_package.h"
#include "framework/signals/callbacks.h"
#include "game/analytics/statistics2.h"

#include <string>
#include <vector>

namespace game {

// Tells which advertisement brought a player, and so needs few events: those that it is configured
// for, payments, and the first steps. It also makes links that invite friends.
class Statistics2_AppsFlyer final : public IStatisticsProvider {
public:
    struct Config {
        bool isDebug = false; // logs each message
        std::string appToken;
        std::string appId;
        std::string inviteTemplate; // without one there are no invitations
        bool disableNonVitalEvents = false;
        std::vector<std::string> events;
        OrderedMap<std::string, std::string> renameEvents;
    };
    explicit Statistics2_AppsFlyer(Config config);
    ~Statistics2_AppsFlyer() override;

    void logLevelUp(int newLevel) override;
    void logRealMoneyPayment(const RealMoneyPayment& payment, StatisticsParameters*) override;
    void logInnerMoneyPayment(const InnerMoneyPayment& payment, StatisticsParameters*) override;
    void logFirstSessionStep(int id, const std::string& name, std::int64_t) override;
    void logEvent(const std::string& name, StatisticsParameters* parameters) override;
    void logAhaMoment() override;

    // These go through the provider that was made last, if there is any.
    static void logDirectEvent(const std::string& name,
                               const StatisticsParameters* parameters = nullptr);
    using UrlCallback = Delegate<bool, OptionalText>;
    static void getInviteLink(const std::string& channel, const std::string& campaign,
                              UrlCallback callback);
    static bool isCrossPromoSupported();
    static bool openCrossPromoPackage(const std::string& campaign,
                                      const ApplicationPackage& package);

private:
    void send(const char* message, const JSONObject& arguments,
              const StatisticsParameters* parameters = nullptr) const;

    Config config_;
    OrderedMap<std::string, std::string> supportedEvents_; // and their names there
};

} // namespace game
