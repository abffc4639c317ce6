#pragma once

#include "engine/objects/component.h"
#include "game/farm/story/task_manager.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// Stands over what is being built until it is finished, and then says so until somebody comes.
class BuildingTimer final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<SpriteWidget> background;
    Ref<ProgressBar> progress;
    std::shared_ptr<const Sprite> spriteDone;

    void init(const TimerInfo& info);
    void setTimeEnd(std::int64_t start, std::int64_t end);
    void hideTimer();

private:
    void onEnable() override;
    void onDisable() override;
    void tick();

    void onClick();

    TimerInfo info_;
    std::int64_t start_ = 0;
    std::int64_t end_ = 0;
};

} // namespace game
