#pragma once

#include "framework/json/json_object.h"
#include "game/fwd.h"

#include <string>

namespace game {

// What can happen in a scene on the map. Behind each stands which values of the step it reads.
enum class TaskActionType {
    MoveTo = 1,                // heroId, trackId, walkTargetAction, originId: from where he comes,
                               // animated: or he is there at once
    SmallDialog = 2,           // dialogId, heroId: who speaks it, blocked: until its end
    HeroAction = 3,            // heroId, actionId, isoId: with what, parallel
    Delay = 4,                 // time, in seconds
    SomeTimeLaterStart = 5,    // someTimeLaterMode: 1 a night, 2 a stormy one, 3 a wind
    SomeTimeLaterHide = 6,     //
    ChangeState = 7,           // serverId1, animated
    BigDialog = 8,             // dialogId
    ChangeStateChoose = 9,     // serverId1 to serverId3: the free variants of a decor
    CameraFollowHero = 10,     // heroId
    ChangeStateWithTimer = 11, // timerTime in seconds, animated, isoId: over which it stands
    ChangeStateTemporary = 12, // stateId, animated, groupId: when it isn't the task's own
    HideHero = 13,             // heroId, trackId: towards which he walks, or he is gone at once
    MarkTaskDone = 14,         //
    CameraFocusOn = 15,        // isoId
    GivePrize = 16,            // prizeCoins, chestCoinsIcon, chestCoinsText
    RotateTo = 17,             // heroId, isoId
    DialogAutoAnimations = 18  // only within dialogs
};

// A step of a scene on the map, or of what people do while a phrase is shown. Its values lie in
// numbered places, which each kind of step uses in its own way.
class SerTaskAction final : public JSONSupport {
public:
    TaskActionType type{};
    float valFloat1 = 0;
    int valInt1 = 0;
    int valInt2 = 0;
    int valInt3 = 0;
    int valInt4 = 0;
    int valInt5 = 0;
    std::string valString1;
    std::string valString2;
    std::string valString3;
    bool valBool1 = false;

    const std::string& dialogId() const { return valString1; }
    const std::string& isoId() const { return valString1; }
    const std::string& trackId() const { return valString1; }
    const std::string& stateId() const { return valString1; }
    const std::string& heroId() const { return valString2; }
    const std::string& groupId() const { return valString2; }
    const std::string& actionId() const { return valString3; }
    const std::string& originId() const { return valString3; }
    int prizeCoins() const { return valInt1; }
    int serverId1() const { return valInt1; }
    int someTimeLaterMode() const { return valInt1; }
    int walkTargetAction() const { return valInt1; }
    int serverId2() const { return valInt2; }
    int chestCoinsIcon() const { return valInt2; }
    int serverId3() const { return valInt3; }
    int timerTime() const { return valInt3; }
    int chestCoinsText() const { return valInt3; }
    int serverId4() const { return valInt4; }
    int price() const { return valInt5; } // of serverId4
    float time() const { return valFloat1; }
    bool blocked() const { return valBool1; }
    bool animated() const { return valBool1; }
    bool parallel() const { return valBool1; }

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

} // namespace game
