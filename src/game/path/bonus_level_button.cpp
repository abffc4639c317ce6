/*
 * Dresses a level of the path by its state and writes its number on it. The owner calls init with
 * both values, and may call it again, since each call sets the look, the button and the labels
 * afresh.
 */
#include "game/path/bonus_level_button.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "game/scenes/widgets/gg_button.h"

#include <string>

namespace game {

void BonusLevelButton::describe(ComponentClass& c) {
    c.required("button", &BonusLevelButton::button);
    c.required("heroPosition", &BonusLevelButton::heroPosition);
    c.required("bonusLevelStateLayout", &BonusLevelButton::bonusLevelStateLayout_);
    c.required("numbers", &BonusLevelButton::numbers_);
}

void BonusLevelButton::init(BonusLevelState state, int level) {
    bonusLevelStateLayout_.setState(state);
    // Only the Active level can be pressed; Closed and Done ones are just shown.
    button->setIsEnabled(state == BonusLevelState::Active);
    // The looks have labels of their own, so all are written, whichever look is showing.
    for (const Ref<Label>& number : numbers_) {
        number->setText(std::to_string(level));
    }
}

} // namespace game
