#include "game/farm/story/ser_task_action.h"

namespace game {

void SerTaskAction::fromJSON(const JSONObject& json) {
    type = static_cast<TaskActionType>(json.getInt("t"));
    valFloat1 = json.getFloat("f1");
    valInt1 = json.getInt("i1");
    valInt2 = json.getInt("i2");
    valInt3 = json.getInt("i3");
    valInt4 = json.getInt("i4");
    valInt5 = json.getInt("i5");
    valString1 = json.getText("s1");
    valString2 = json.getText("s2");
    valString3 = json.getText("s3");
    valBool1 = json.hasKey("b1"); // whatever its value
}

} // namespace game
