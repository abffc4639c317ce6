#pragma once

#include "game/farm/map/iso_input.h"

#include <vector>

namespace game {

// A point of the land's border, laid out by hand: its object has an IsoTransform.
class CameraBorder final : public Component {
public:
    static void describe(ComponentClass& c);

    IsoInput::CameraBorder BorderType = IsoInput::CameraBorder::Top;
    int minDay = 0;
};

// Holds the camera within the borders that are laid out below it, those of all days.
class CameraBorderDebug final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<IsoInput> input;

    static std::vector<SerCameraBorderInfo> readCameraBorder(const Object& parent);
    // Once more, after a map was drawn, which has borders of its own.
    void apply();

private:
    void onStart() override { apply(); }
};

} // namespace game
