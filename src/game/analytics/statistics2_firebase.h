#pragma once

#include "game/analytics/named_events.h"

#include <optional>

namespace game {

// Firebase takes names like "level_win". What it adds to an event is written into the caller's own
// parameters, which later providers count on.
class Statistics2_Firebase final : public NamedEvents {
public:
    Statistics2_Firebase();

    void setUserData(const StatisticsUserData& data) override;
    void logLevelUp(int newLevel) override;
    void logRealMoneyPayment(const RealMoneyPayment& payment,
                             StatisticsParameters* callers) override;
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                               const std::string& lastName) override;
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override;

private:
    void send(const std::string& name, StatisticsParameters own,
              StatisticsParameters* callers) override;
};

} // namespace game
