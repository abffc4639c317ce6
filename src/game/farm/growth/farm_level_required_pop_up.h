#pragma once

#include "game/scenes/question.h"

namespace game {

class CandyButton;

// Names the farm level from which a building is open. Nothing can be answered but false.
class FarmLevelRequiredPopUp final : public Question<FarmLevelRequiredPopUp, bool> {
public:
    static void describe(ComponentClass& c);
    void init(int levelId) { levelId_ = levelId; }

private:
    void onStart() override;

    int levelId_ = 0;
    Ref<CandyButton> okButton_;
    Ref<Label> requiredLevelLabel_;
    Ref<Label> levelLabel_;
};

} // namespace game
