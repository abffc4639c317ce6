#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// A small badge that tells how many stars or how much experience something brings.
class IconStatus final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Label> quantityLabel;
    Ref<Label> starLabel;
    Ref<Label> experienceLabel;

    // Mode 0 stands for stars.
    void create(int quantity, int mode);
};

} // namespace game
