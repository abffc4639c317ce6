/*
 * Keeps the marks of checkbox buttons in step with a choice. A box only reports its click with its
 * number in the group; the group then unmarks the old box, marks the new one and tells its own
 * listeners. Either class may be given its value before it wakes, and waking respects that.
 */
#include "game/scenes/widgets/button_checkbox.h"

#include "engine/objects/field_kinds.h"
#include "framework/tweens/tweenable.h"
#include "game/scenes/widgets/gg_button.h"

#include <cstddef>

namespace game {

void ButtonCheckbox::describe(ComponentClass& c) {
    c.required("checkboxObject", &ButtonCheckbox::checkboxObject);
    c.required("button", &ButtonCheckbox::button);
    c.optional("uncheckedOpacity", &ButtonCheckbox::uncheckedOpacity);
    c.optional("modifyOpacityOnChecked", &ButtonCheckbox::modifyOpacityOnChecked);
}

void ButtonCheckbox::onWake() {
    button->signalOnClick.AddListener(bind(this, &ButtonCheckbox::onClick));
    // A value set before waking, by the group for instance, must not be overwritten here.
    if (!value_given_) {
        setIsChecked(false);
    }
}

void ButtonCheckbox::setIsChecked(bool checked) {
    is_checked_ = checked;
    value_given_ = true;
    checkboxObject->setActive(checked);
    if (modifyOpacityOnChecked) {
        modifyOpacityOnChecked->setAlphaWidget(checked ? 1 : uncheckedOpacity);
    }
}

void CheckboxGroup::describe(ComponentClass& c) {
    c.required("checkboxes", &CheckboxGroup::checkboxes);
}

void CheckboxGroup::onWake() {
    for (std::size_t i = 0; i < checkboxes.size(); ++i) {
        ButtonCheckbox& box = *checkboxes[i];
        // The number must match the place in the list, since a click hands it back as the index to
        // choose.
        box.idInGroup = static_cast<std::int32_t>(i);
        box.setIsChecked(box.idInGroup == selected_);
        box.signalOnClick.AddListener(bind(this, &CheckboxGroup::onClick));
    }
    // Still negative only if nobody has chosen yet; an earlier choice was already marked in the
    // loop.
    if (selected_ < 0) {
        setCheckedButton(0);
    }
}

void CheckboxGroup::setCheckedButton(std::int32_t index) {
    auto box = [this](std::int32_t at) -> ButtonCheckbox* {
        // Gives null for an index outside the list, which covers both a bad request and the -1
        // that stands for no choice yet.
        return at >= 0 && at < std::ssize(checkboxes) ? checkboxes[std::size_t(at)].get() : nullptr;
    };
    if (index == selected_ || !box(index)) {
        return;
    }
    if (ButtonCheckbox* before = box(selected_)) {
        before->setIsChecked(false);
    }
    box(index)->setIsChecked(true);
    selected_ = index;
}

void CheckboxGroup::onClick(std::int32_t index) {
    setCheckedButton(index);
    signalOnChanged.Invoke();
}

} // namespace game
