#pragma once

#include "match3/fwd.h"

namespace match3 {

// Puts the pieces on the board that the player chose before the level.
class Default_StartingBoosters {
public:
    explicit Default_StartingBoosters(ComboUtils* comboUtils) : comboUtils(comboUtils) {}

    void addStartingBoosters();

private:
    ComboUtils* comboUtils;
};

} // namespace match3
