#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "game/farm/fwd.h"
#include "game/farm/story/task_manager.h"
#include "game/scenes/fwd.h"
#include "game/scenes/widgets/state_layout.h"

#include <functional>
#include <optional>

namespace game {

// A task in the list, with the button that fits how far it is.
class TaskPopUpOneRow final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class ButtonMode { FinishWithTimer = 1, DoIt = 2, Done = 4, FinishWithTimerFinished = 5 };
    enum class LeftPartMode { DescriptionSimple, DescriptionWithProgress };

    void createRow(const SerTask& task, bool isDone, std::function<void()> onDoClick);
    const Object& starPlace() const { return *starPlace_; } // where its stars land
    Task<> showPaid();

private:
    void onUpdate() override;
    void showMode(ButtonMode mode);

    Ref<SpriteWidget> taskIcon_;
    Ref<Label> taskBigTitle_;
    Ref<Label> taskShortTitle_;
    Ref<Label> taskProgress_;
    Ref<ProgressBar> progressBar_;
    Ref<Label> timerTitle_;
    Ref<CandyButton> doItButton_;
    Ref<CandyButton> finishButtonForTimer_;
    Ref<CandyButton> approveFinishForTimer_;
    Ref<Object> starPlace_;
    Ref<UTweenable> tick_;
    Ref<Label> subtractStarsLabel_;
    StateLayoutOf<ButtonMode> buttonsLayout_;
    StateLayoutOf<LeftPartMode> leftPartLayout_;
    std::optional<TimerInfo> timer_;
};

} // namespace game
