#pragma once

#include "match3/features/base/auto_create_fruits.h"

namespace match3 {

// Bees match only each other, and leave honey where they have been.
class BeeHoneyFruits : public AutoCreateFruitsFeature {
public:
    BeeHoneyFruits();
    void init() override;
    NameMap getColorsMap() const override { return {{"BeeColor", fruitColor}}; }

    int fruitColor = 0; // taken at registration
};

inline BeeHoneyFruits BeeHoneyFeature;

} // namespace match3
