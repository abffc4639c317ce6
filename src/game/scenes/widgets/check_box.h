#pragma once

#include "framework/signals/signals.h"
#include "game/scenes/widgets/candy_label.h"

#include <string>

namespace game {

// A switch with a title.
class CheckBox final : public Component {
public:
    static void describe(ComponentClass& c);

    struct Params {
        std::string title; // without one, that of the layout stays
        bool is_checked = false;
    };

    SignalVoid signalCheckBoxClick;
    Ref<CandyLabel> checkBoxLabel;
    Ref<Toggle> checkBox;

    void createCheckBox(const Params& params);
    void check() { setValue(true); }
    void unCheck() { setValue(false); }
    void setValue(bool checked);
    bool isChecked() const;

private:
    void onWake() override;
};

} // namespace game
