#pragma once

#include "framework/core/singleton.h"
#include "game/fwd.h"

namespace game {

// There is no event with bonus levels yet, so nothing opens one.
class BonusCollectionManager : public Singleton<BonusCollectionManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    int getNextLevelId() { return 1; }
    void endBonusCollectionLevel(bool /*won*/, int /*score*/) {}
};

} // namespace game
