#pragma once

#include "framework/signals/callbacks.h"
#include "game/analytics/named_events.h"

#include <optional>
#include <string>

namespace game {

// DevToDev also knows the player's level, his payments and the tutorial. It can be limited to a share
// of the players; each draws once whether he is one of them.
class Statistics2_DevToDev final : public NamedEvents {
public:
    struct Config {
        std::string appId;
        std::string appSecret;
        float sampling = 1;
    };
    explicit Statistics2_DevToDev(Config config);

    void setUserData(const StatisticsUserData& data) override;
    void logLevelUp(int newLevel) override;
    void logRealMoneyPayment(const RealMoneyPayment& payment,
                             StatisticsParameters* callers) override;
    void logInnerMoneyPayment(const InnerMoneyPayment& payment,
                              StatisticsParameters* callers) override;
    void logFirstSessionStep(int id, const std::string& name, std::int64_t duration) override;
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                               const std::string& lastName) override;
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override;

    // Asks the plug-in for the address by which reminders reach this phone, whoever is sampled.
    using PushTokenCallback = Delegate<bool, OptionalText>;
    static void setPushTokenCallback(bool useNoDevToDevMode, PushTokenCallback callback);

private:
    void send(const std::string& name, StatisticsParameters own,
              StatisticsParameters* callers) override;
    void sendMessage(const char* message, const JSONObject& arguments,
                     std::optional<StatisticsParameters> own = {},
                     const StatisticsParameters* callers = nullptr) const;

    Config config_;
    std::string lastUserId_;
    bool isEnabled_;
    bool isInitMade_ = false;
};

} // namespace game
