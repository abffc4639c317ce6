#pragma once

#include "game/scenes/question.h"

namespace game {

class GrowUpEventBar;

// Shows who lives in the nest, and asks whether the player wants to play for him.
class AnimalEventPopUp final : public Question<AnimalEventPopUp, bool> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;
    void onPlayClick() { answer(true); }

    Ref<GrowUpEventBar> growUpEventBar_;
};

} // namespace game
