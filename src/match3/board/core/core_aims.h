#pragma once

#include "framework/signals/signals.h"
#include "match3/board/core/core_stage.h"
#include "match3/board/host/in_play.h"
#include "match3/board/level/aims.h"
#include "match3/board/model/point.h"
#include "match3/board/timeline/state_change.h"
#include "match3/fwd.h"

#include <vector>

namespace match3 {

// Argument of an item's record on its way to the aim panel.
struct AimTaskCollected : StateArgument {
    AimTaskCollected(Shared<AimPart> task, int diff, bool isAnimated)
        : task(std::move(task)), diff(diff), isAnimated(isAnimated) {}

    Shared<AimPart> task;
    int diff;
    bool isAnimated;
};

// Argument of the records that show an aim or, without one, hide the slot's.
struct AimsTaskInfo : StateArgument {
    AimsTaskInfo(int slotId, Shared<AimPart> shown)
        : slotId(slotId), aimPart(std::move(shown)), remaining(aimPart ? aimPart->remaining : 0) {}

    int slotId;
    Shared<AimPart> aimPart;
    int remaining; // the next action may count it down before it is seen
};

struct AimsInPlay {
    std::vector<int> aimDelays; // from when each slot is free
    int delay_creation = 0;
    int delay_destruction = 0;
    bool aim_created = false; // the first have been shown
};

// Counts what an action collects toward the aims, and shows and hides them at its end. The aims are
// those of the status in use, which is a copy while a move is simulated.
class Core_Aims : public CoreStage, public InPlay<AimsInPlay> {
public:
    static constexpr int AimAppearTime = 600;
    static constexpr int AimDisappearTime = 3100;
    static constexpr int AimDelay = 150;
    static constexpr int FlyDuration_Base = 300;
    static constexpr int FlyDuration_OneY = 100;

    using InPlay::InPlay;

    SignalVoid signalCollectedAllAimsCalculated;
    Point arrive_point; // where collected items fly to, outside the board

    void startGame();
    void hookBeforeAnimationStart(int delay);

    // An item of the kind has left the board or has been added. Tag 0 counts for any.
    void onAimIsCollected(int delay, FigureDetonation* info, Point p, int taskType, int taskTag);
    void onAimIsCreated(int delay, FigureDetonation* info, Point p, int taskType, int taskTag);

    int getFlyDuration(Point p) const;
    List<int> getActiveFruitColorsAims() const; // each once
    bool hasAimWithType(int taskType) const;

private:
    AimList* tasks() const;
    void updateAim(int delay, FigureDetonation* info, Point p, int taskType, int taskTag, int diff,
                   bool animated);
    void hideAim(int slot);
    void showNextAim(int slot);
    void planAim(int slot, int state, int duration, int& planned, Shared<AimPart> aim);
};

} // namespace match3
