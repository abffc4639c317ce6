#pragma once

#include "game/scenes/pop_up.h"
#include "match3/board/host/booster.h"

namespace game {

// After a lost level, recommends a starting booster that the player has.
class HintForStarterBoostersPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    // One of the two comes, once.
    static void createPopUp(GameScene& parent, Booster recommended, CallbackVoid onUseBooster,
                            CallbackVoid onClose);

private:
    void init(Booster booster, CallbackVoid onUseBooster);

    Ref<SpriteWidget> boosterIcon_;
    Ref<Label> boosterInfoLabel_;
    Ref<CandyButton> useButton_;
};

} // namespace game
