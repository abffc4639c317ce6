#pragma once

#include "engine/drawing/sprite.h"
#include "framework/signals/signals.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>
#include <optional>
#include <vector>

namespace game {

class BlackOverlay;
class PromoGamePanel;
class RightSettingsPanel;

// The panel that slides in from the right edge of the hub, with the settings or our other games. Two
// buttons open it, change what it shows and close it again.
class RightPanel final : public Component {
public:
    enum class RightPanelMode { ModePromo = 1, ModeSettings, ModeClose };

    static void describe(ComponentClass& c);

    void showRightPanel();
    void hideRightPanel();
    // For the back key: whether it was open.
    bool goBack();

    // Each time it begins to slide in.
    SignalVoid signalOnOpened;

    Ref<RightSettingsPanel> settingsPanel;

private:
    using Looks = std::vector<std::shared_ptr<const Sprite>>; // when closed, when open

    void onStart() override;
    void onUpdate() override;
    void onMenuButtonClick(RightPanelMode clicked);
    void onSomewhereClick();
    void onFullyHidden();
    void showBeside(bool isShown);
    Vec2 openPosition() const;
    void showAsOpen(RightPanelMode mode, bool isOpen);

    Ref<BlackOverlay> blackOverlay_;
    Ref<GGButton> promoButton_;
    Ref<GGButton> settingsButton_;
    Looks promoSprites_;
    Looks messageSprites_;
    Looks settingsSprites_;
    Ref<UTweenManager> tween_;
    Ref<UTweenable> panelBackground_; // slides by its own width
    Ref<Object> backgroundNode_;      // only active while something of the panel is seen
    Ref<UTweenable> beside_;          // what the open panel would cut in half
    Ref<PromoGamePanel> promoPanel_;
    StateLayoutOf<RightPanelMode> stateLayout_;

    RightPanelMode mode_ = RightPanelMode::ModeClose;
    bool isShown_ = false;
    Vec2 window_;
    std::optional<RightPanelMode> returning_; // once the window keeps its size
    std::optional<Vec2> closedPosition_;
};

} // namespace game
