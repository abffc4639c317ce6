#pragma once

#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/scenes/fwd.h"

#include <cstdint>
#include <vector>

namespace game {

class GGButton;

// A button that shows a mark while it is chosen. It doesn't change by itself when it is clicked.
class ButtonCheckbox final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Object> checkboxObject;
    Ref<GGButton> button;
    float uncheckedOpacity = 0.8f;
    Ref<UTweenable> modifyOpacityOnChecked;
    std::int32_t idInGroup = 0;
    SignalInt signalOnClick; // with idInGroup

    bool isChecked() const { return is_checked_; }
    void setIsChecked(bool checked);

private:
    void onWake() override;
    void onClick() { signalOnClick.Invoke(idInGroup); }

    bool is_checked_ = false;
    bool value_given_ = false;
};

// Lets the player choose one of several; the first one to begin with.
class CheckboxGroup final : public Component {
public:
    static void describe(ComponentClass& c);

    std::vector<Ref<ButtonCheckbox>> checkboxes;
    SignalVoid signalOnChanged; // at each click, even on what is already chosen

    std::int32_t checkedButton() const { return selected_; }
    void setCheckedButton(std::int32_t index);

private:
    void onWake() override;
    void onClick(std::int32_t index);

    std::int32_t selected_ = -1;
};

} // namespace game
