/*
 * Turns a step into JSON and back under short keys. The keys follow the numbered places and not
 * their meaning, so what "i1" holds depends on "t", and both methods must keep the same pairs of
 * key and field.
 */
#include "game/farm/story/ser_task_action.h"

#include "game/farm/world/set_unless_empty.h"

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

JSONObject SerTaskAction::toJSON() const {
    JSONObject json;
    json.set("t", static_cast<int>(type));
    setUnlessEmpty(json, "f1", valFloat1);
    setUnlessEmpty(json, "i1", valInt1);
    setUnlessEmpty(json, "i2", valInt2);
    setUnlessEmpty(json, "i3", valInt3);
    setUnlessEmpty(json, "i4", valInt4);
    setUnlessEmpty(json, "i5", valInt5);
    setUnlessEmpty(json, "s1", valString1);
    setUnlessEmpty(json, "s2", valString2);
    setUnlessEmpty(json, "s3", valString3);
    // Reading takes the mere presence of "b1" as true, so a false that got written would come back
    // as true.
    setUnlessEmpty(json, "b1", valBool1);
    return json;
}

} // namespace game
