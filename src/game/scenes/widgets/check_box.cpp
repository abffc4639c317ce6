/*
 * Links the toggle's change to a signal of its own when it wakes. The checked state is read and
 * written in the toggle itself, so there is no second copy that could differ.
 */
#include "game/scenes/widgets/check_box.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/button.h"

namespace game {

void CheckBox::describe(ComponentClass& c) {
    c.required("checkBoxLabel", &CheckBox::checkBoxLabel);
    c.required("checkBox", &CheckBox::checkBox);
}

void CheckBox::onWake() { ExtendEvent::AddListener(checkBox->changed, signalCheckBoxClick); }

void CheckBox::createCheckBox(const Params& params) {
    if (!params.title.empty()) {
        checkBoxLabel->setText(params.title);
    }
    // Runs on each call, so params that leave is_checked alone uncheck the box.
    setValue(params.is_checked);
}

void CheckBox::setValue(bool checked) { checkBox->setValue(checked); }
bool CheckBox::isChecked() const { return checkBox->value(); }

} // namespace game
