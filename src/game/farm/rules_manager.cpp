#include "game/farm/rules_manager.h"

#include "engine/values/log.h"
#include "framework/json/json_resource.h"

#include <stdexcept>

namespace game {

LoadingTaskPtr RulesManager::getLoadingTask() {
    return LoadingTaskSimple::createSync([] { Instance().rules(); });
}

const Rules& RulesManager::rules() {
    if (!rules_) {
        rules_.emplace();
        attempt([this] {
            auto read = JsonResource::readResourceFromFile<Rules>("rules");
            if (!read.isUsable()) {
                throw std::runtime_error("The farm's rules lack levels or prices");
            }
            rules_ = std::move(read);
        });
    }
    return *rules_;
}

} // namespace game
