#pragma once

#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/farm/rules.h"

#include <optional>

namespace game {

// The farm's rules, which stay loaded for as long as the game runs.
class RulesManager : public Singleton<RulesManager> {
public:
    static LoadingTaskPtr getLoadingTask();

    // Reads them if nobody has. Without them, or with damaged ones, they are empty: see isUsable.
    const Rules& rules();
    // Others than the shipped ones, to be set before anybody has looked at those.
    void setRules(Rules rules) { rules_ = std::move(rules); }

private:
    std::optional<Rules> rules_;
};

inline const Rules& rules() { return RulesManager::Instance().rules(); }

} // namespace game
