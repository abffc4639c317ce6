#pragma once

#include "game/scenes/question.h"

namespace game {

class CandyButton;

// Something doesn't fit into the barn. Answers whether the player wants to enlarge it.
class BarnIsFullMPopUp final : public Question<BarnIsFullMPopUp, bool> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;

    Ref<CandyButton> upgrateButton_;
};

} // namespace game
