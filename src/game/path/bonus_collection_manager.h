#pragma once

#include "framework/values/singleton.h"
#include "game/fwd.h"

#include <array>

namespace game {

// There is no event with bonus levels yet, so nothing opens one.
class BonusCollectionManager : public Singleton<BonusCollectionManager> {
public:
    static constexpr std::array BONUS_GIFTS_LEVELS{3, 6, 8}; // after which its gifts are due

    static void relogin() { removeInstance(); }
    void init() {}

    int getNextLevelId() { return 1; }
    int getRemainingLives() { return 0; }
    void endBonusCollectionLevel(bool /*won*/, int /*score*/) {}
};

} // namespace game
