#pragma once

#include "game/scenes/question.h"

namespace game {

class BackwardTimer;

// Tells what the path of prizes is, and asks whether the player sets out.
class BonusLevelInfoPopUp final : public Question<BonusLevelInfoPopUp, bool> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;
    void onPlayClick() { answer(true); }

    Ref<BackwardTimer> backwardTimer_;
};

} // namespace game
