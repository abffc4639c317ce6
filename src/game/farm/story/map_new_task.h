#pragma once

#include "framework/tweens/tween_manager.h"
#include "game/farm/fwd.h"
#include "game/scenes/fwd.h"

namespace game {

// The card that announces a new task, or shows what was found, while the story is told.
class MapNewTask final : public Component {
public:
    static void describe(ComponentClass& c);

    void setTaskInfo(const SerTask& task);
    void setTaskIcon(const std::shared_ptr<const Sprite>& icon);
    void setTaskTitle(const std::string& title);
    void show();
    void hide(); // and goes

private:
    Ref<UTweenManager> tween_;
    Ref<UTweenable> node_;
    Ref<SpriteWidget> taskIcon_;
    Ref<CandyLabel> taskTitle_;
};

} // namespace game
