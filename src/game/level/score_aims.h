#pragma once

#include "engine/scenes/template.h"
#include "engine/values/box.h"
#include "framework/signals/callbacks.h"
#include "game/board_view/aim_panel_protocol.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>
#include <vector>

namespace game {

class ScoreAim;
class ScorePanel;

// The level's aims, as the board shows and hides them: guests whose boxes fill the panel, however many
// they are, or a boss with his health and all that hurts him.
class ScoreAims final : public AimPanelProtocol {
public:
    static void describe(ComponentClass& c);

    enum class BoosAimsMode { AimOne, AimTwo, AimThree, AimFour };

    void init(std::shared_ptr<GameStatus> status, ScorePanel& parent);
    // Called for each aim that is done.
    CallbackVoid onSlotMarkAsDone;

    void showAim(int slot, const AimPart& aim, int remaining) override;
    void hideAim(int slot) override;
    Vec3 getAimPosition(int slot) const override;
    Vec3 getScorePosition() const override;

    ScorePanel& panel() const { return *parent_; }
    Ref<Widget> aimPlace; // tutorials point at these two
    Ref<Widget> bossAimsBackground;
    Box takenPlace() const; // what the aims need of theirs

    // At once, when their place has changed.
    void placeAims();
    void synchonizeAimScores();
    void setBossProgress(float percent);
    // At the end of a level nothing of it is left.
    void hideAll() { object().setActive(false); }

private:
    // The board plays a move while what the last one has set going here still lasts: a guest takes his
    // time to leave, and to come. So pieces may arrive for one who isn't there yet, and he may have had
    // enough before he has come.
    struct Slot {
        Ref<ScoreAim> aim;
        int fedEarly = 0; // so many who are still to come
    };

    void onUpdate() override;
    void onTaskChanged(int partId, int change);
    ScoreAim* aimIn(int slot) const;
    Box boxIn(int slot) const;
    void showPending();

    StateLayoutOf<BoosAimsMode> stateLayout_;
    Template oneAimTemplate_;
    Template bossAimTemplate_;
    Ref<Label> labelPendingTasks_;
    Ref<Widget> pendingAimsCountWidget_;
    Ref<Widget> bossPlace_; // instead of the aims'
    Ref<Widget> bossGUI_;
    Ref<Label> bossPercentsLabel_;
    Ref<ProgressBar> bossProgress_;
    std::vector<Ref<SpriteWidget>> bossAims_;

    std::shared_ptr<GameStatus> game_status_;
    Ref<ScorePanel> parent_;
    std::vector<Slot> slots_;
    std::vector<int> arrived_; // by aim part: what pieces have changed
    int pending_aims_ = 0;
    bool is_bossmode_ = false;
};

} // namespace game
