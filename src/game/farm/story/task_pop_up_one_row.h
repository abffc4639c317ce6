#pragma once

#include "engine/objects/component.h"
#include "game/farm/story/task_manager.h"
#include "game/fwd.h"
#include "game/scenes/widgets/state_layout.h"

#include <functional>
#include <optional>

namespace game {

// A task in the list, with the button that fits how far it is.
class TaskPopUpOneRow final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class ButtonMode { FinishWithTimer = 1, DoIt = 2, Done = 4, FinishWithTimerFinished = 5 };

    void createRow(const SerTask& task, bool isDone, std::function<void()> onDoClick);

private:
    void onUpdate() override;
    void showMode(ButtonMode mode);

    Ref<SpriteWidget> taskIcon_;
    Ref<Label> taskTitle_;
    Ref<Label> taskProgress_;
    Ref<Label> timerTitle_;
    Ref<CandyButton> doItButton_;
    Ref<CandyButton> finishButtonForTimer_;
    Ref<CandyButton> approveFinishForTimer_;
    StateLayoutOf<ButtonMode> buttonsLayout_;
    std::optional<TimerInfo> timer_;
};

} // namespace game
