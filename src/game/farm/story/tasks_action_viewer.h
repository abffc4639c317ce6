#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/farm/fwd.h"
#include "game/farm/story/scene_camera.h"
#include "game/farm/story/ser_task_action.h"
#include "game/farm/story/task_book.h"
#include "game/farm/world/ser_group.h"

#include <cstddef>
#include <functional>
#include <vector>

namespace game {

class FloatingDialogViewer;
struct GraphVertex;
class Hero3D;
class MainDialogViewer;
class SomeTimeLaterViewer;
class WalkController;
enum class WalkTargetAction;

// Plays the scene of a task on the farm: its people walk, speak and work, the camera follows, and the
// farm changes. What a scene has reached is written to the player's record at that moment, so that
// nothing is lost or done twice when the game ends in the middle.
class TasksActionViewer final : public Component {
public:
    static void describe(ComponentClass& c);
    static TasksActionViewer* Instance(); // null where no scene can be played

    Ref<WorldRenderer> worldRenderer; // the farm that is shown
    Ref<FloatingDialogViewer> floatingDialogViewer;
    Ref<MainDialogViewer> mainDialogViewer;
    Ref<SomeTimeLaterViewer> someTimeLaterViewer;
    Ref<Object> uipanel; // lies over the farm while a scene is played, and takes all touches
    std::shared_ptr<const SoundClip> soundChangeState;

    // Whether the player's record learns what a scene reaches. A workshop plays scenes without.
    bool sendToServer = true;

    SignalVoid signalOnTaskStarted;
    SignalVoid signalOnTaskFinished;
    std::function<void(const SerTask&)> hookOnTaskFinished;

    bool isPlaying() const { return task_ != nullptr; }
    // These answer false at once when another scene is playing or there is none, and true at the end of
    // theirs.
    void showTaskActions(const SerTask& task, CallbackSuccess callback);
    void continueTaskActionAfterTimer(const SerTask& task, CallbackSuccess callback);
    void showChangeVariationForTask(const SerTask& task, CallbackSuccess callback);

    // Steps that dialogs have as well.
    static void heroAction(WorldRenderer& map, const SerTaskAction& action, CallbackVoid done);
    static void rotateTo(WorldRenderer& map, const SerTaskAction& action, CallbackVoid done);

private:
    void onEnable() override;
    void onUpdate() override;
    void onDisable() override;

    bool start(const SerTask& task, std::size_t firstAction, CallbackSuccess& callback);
    void playNext();
    void admire(CallbackVoid goOn);
    void play(const SerTaskAction& action, CallbackVoid done);
    void finish();

    void onTap();
    void moveTo(const SerTaskAction& action, CallbackVoid done);
    void leave(const SerTaskAction& action);
    void walkTo(Hero3D& hero, GraphVertex& place, WalkTargetAction turn, CallbackVoid done);
    void arrive();
    void smallDialog(const SerTaskAction& action, CallbackVoid done);
    void bigDialog(const SerTaskAction& action, CallbackVoid done);
    void changeState(const std::string* state, bool animated, AnimationType type,
                     CallbackVoid done);
    void changeStateWithTimer(const SerTaskAction& action);
    void changeStateChoose(const SerTaskAction& action, CallbackVoid done);
    void givePrize(const SerTaskAction& action, CallbackVoid done);
    void approve(int serverId, std::int64_t duration = 0) const;
    void centerCameraOnGroup(SerGroup* group, CallbackVoid done);
    // Calls it unless this scene has ended or gone meanwhile.
    CallbackVoid whilePlaying(CallbackVoid step);

    // Somebody who is on his way.
    struct Walker {
        Ref<WalkController> legs;
        GraphVertex* place;
        WalkTargetAction turn;
    };
    std::vector<Walker> walkers_;
    CallbackVoid arrived_; // all of them

    SceneCamera camera_;
    const SerTask* task_ = nullptr; // of the task book, which stays
    std::size_t next_ = 0;
    bool isChoosingAnew_ = false;
    int scene_ = 0;
    double changedAt_ = -10; // the farm, by game time
    CallbackSuccess callback_;
};

} // namespace game
