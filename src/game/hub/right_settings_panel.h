#pragma once

#include "framework/signals/signals.h"
#include "game/scenes/widgets/candy_button.h"

namespace engine {
class TableLayout;
}

namespace game {

// The settings in the hub's side panel.
class RightSettingsPanel final : public Component {
public:
    static void describe(ComponentClass& c);

    void createSettingsPanel() { refreshSocialButton(); }
    void refreshSocialButton();

    SignalVoid signalLogIn;
    SignalVoid signalLogOut;

private:
    void onStart() override;
    void arrangeRows();
    void onSocialLogIn() { signalLogIn.Invoke(); }
    void onSocialLogOut() { signalLogOut.Invoke(); }
    void onHelpClick();
    void onRateClick();
    void onChangeNameClick();
    void onLanguageClick();
    void onResetProgress();

    Ref<TableLayout> rows_;
    Ref<Object> socialLogIn_;
    Ref<Object> socialLogOut_;
    Ref<Object> help_;
    Ref<Object> rate_;
    Ref<CandyLabel> idLabel_;
};

} // namespace game
