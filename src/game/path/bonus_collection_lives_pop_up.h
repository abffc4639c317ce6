#pragma once

#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

class BackwardTimer;

enum class BonusLivesChoice { Nothing, Refill, Play };

// Tells how many lives the player has on the path. Without any he can wait for new ones, or buy them.
class BonusCollectionLivesPopUp final
    : public Question<BonusCollectionLivesPopUp, BonusLivesChoice> {
public:
    enum class PopUpState { NoLives = 1, AtLeastOneLive };

    static void describe(ComponentClass& c);

private:
    void onStart() override;
    void showState();
    void onTimeUp();
    void onRefillClick() { answer(BonusLivesChoice::Refill); }
    void onPlayClick() { answer(BonusLivesChoice::Play); }

    StateLayoutOf<PopUpState> popupStateLayout_;
    Ref<BackwardTimer> backwardTimer_;
    Ref<CandyButton> refillButton_;
};

} // namespace game
