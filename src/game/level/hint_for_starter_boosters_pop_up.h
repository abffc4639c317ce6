#pragma once

#include "game/scenes/question.h"
#include "match3/board/host/booster.h"

namespace game {

// After a lost level, recommends a starting booster that the player has. Answers whether he uses it.
class HintForStarterBoostersPopUp final : public Question<HintForStarterBoostersPopUp, bool> {
public:
    static void describe(ComponentClass& c);

    void init(Booster recommended);

private:
    Ref<SpriteWidget> boosterIcon_;
    Ref<Label> boosterInfoLabel_;
    Ref<CandyButton> useButton_;
};

} // namespace game
