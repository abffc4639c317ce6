#pragma once

#include "game/scenes/question.h"

namespace game {

class CandyButton;

enum class BarnIsFullChoice { Nothing, Sell, Enlarge };

// Something doesn't fit into the barn. Asks how the player wants to make room.
class BarnIsFullMPopUp final : public Question<BarnIsFullMPopUp, BarnIsFullChoice> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;

    Ref<CandyButton> sellButton_;
    Ref<CandyButton> upgrateButton_;
};

} // namespace game
