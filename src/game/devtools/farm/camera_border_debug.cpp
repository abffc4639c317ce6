/*
 * Collects the camera borders marked by components under an object and hands them to the camera
 * input, to try them out.
 */
#include "game/devtools/farm/camera_border_debug.h"

#include "engine/objects/field_kinds.h"

namespace game {

void CameraBorder::describe(ComponentClass& c) {
    c.optional("BorderType", &CameraBorder::BorderType);
    c.optional("minDay", &CameraBorder::minDay);
}

void CameraBorderDebug::describe(ComponentClass& c) {
    c.required("input", &CameraBorderDebug::input);
}

std::vector<SerCameraBorderInfo> CameraBorderDebug::readCameraBorder(const Object& parent) {
    std::vector<SerCameraBorderInfo> borders;
    for (const CameraBorder* border : parent.findAllInChildren<CameraBorder>()) {
        // A marker without an IsoTransform has no place on the map and is skipped.
        if (auto* place = border->object().find<IsoTransform>()) {
            borders.push_back({border->BorderType, place->Position(), border->minDay});
        }
    }
    return borders;
}

void CameraBorderDebug::apply() {
    constexpr int afterAllDays = 100;
    // Positions are read at the moment of the call, so moved markers need another apply().
    input->setBorders(readCameraBorder(object()));
    input->setDay(afterAllDays);
}

} // namespace game
