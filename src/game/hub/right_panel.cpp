#include "game/hub/right_panel.h"

#include "engine/drawing/screen.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/widget.h"
#include "game/hub/right_settings_panel.h"
#include "game/player/api.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/cross_promo/promo_game_panel.h"
#include "game/scenes/widgets/gg_button.h"

#include <utility>

namespace game {

namespace {

constexpr float slideSeconds = 0.3f;

} // namespace

void RightPanel::describe(ComponentClass& c) {
    c.optional("blackOverlay", &RightPanel::blackOverlay_);
    c.required("promoButton", &RightPanel::promoButton_);
    c.required("settingsButton", &RightPanel::settingsButton_);
    c.required("promoSprites", &RightPanel::promoSprites_);
    c.required("messageSprites", &RightPanel::messageSprites_);
    c.required("settingsSprites", &RightPanel::settingsSprites_);
    c.required("tween", &RightPanel::tween_);
    c.required("panelBackground", &RightPanel::panelBackground_);
    c.required("backgroundNode", &RightPanel::backgroundNode_);
    c.optional("beside", &RightPanel::beside_);
    c.required("promoPanel", &RightPanel::promoPanel_);
    c.required("settingsPanel", &RightPanel::settingsPanel);
    c.required("stateLayout", &RightPanel::stateLayout_);
}

void RightPanel::onStart() {
    onFullyHidden();
    if (blackOverlay_) {
        blackOverlay_->signalOnClick.AddListener(bind(this, &RightPanel::onSomewhereClick));
    }
    promoButton_->object().setActive(!Api::Instance().promoGames().getAllPromos().empty());
    promoButton_->signalOnClick.AddListener(
        [this] { onMenuButtonClick(RightPanelMode::ModePromo); });
    settingsButton_->signalOnClick.AddListener(
        [this] { onMenuButtonClick(RightPanelMode::ModeSettings); });
}

// The layout puts the panel back beside a window that has another size, so it must be opened again.
void RightPanel::onUpdate() {
    if (std::exchange(window_, screen().size) == screen().size) {
        if (std::optional<RightPanelMode> mode = std::exchange(returning_, std::nullopt)) {
            onMenuButtonClick(*mode);
            tween_->stopAllActions(panelBackground_);
            panelBackground_->setPosition(openPosition());
        }
        return;
    }
    closedPosition_.reset();
    // It may be on its way out, to where the old window ended.
    tween_->stopAllActions(panelBackground_);
    if (isShown_) {
        returning_ = mode_;
        showAsOpen(mode_, false);
        showBeside(true);
        isShown_ = false;
        mode_ = RightPanelMode::ModeClose;
        if (blackOverlay_) {
            blackOverlay_->hide();
        }
    }
    onFullyHidden();
}

void RightPanel::onMenuButtonClick(RightPanelMode clicked) {
    if (mode_ != RightPanelMode::ModeClose) {
        showAsOpen(mode_, false);
    }
    if (mode_ == clicked) {
        hideRightPanel();
        return;
    }
    showAsOpen(clicked, true);
    mode_ = clicked;
    showRightPanel(); // first, since its content is arranged by what can be seen
    stateLayout_.setState(clicked);
    if (clicked == RightPanelMode::ModePromo) {
        promoPanel_->createPromoPanel();
    } else {
        settingsPanel->createSettingsPanel();
    }
}

void RightPanel::showAsOpen(RightPanelMode mode, bool isOpen) {
    if (mode == RightPanelMode::ModePromo) {
        promoButton_->setBackgroundSprite(promoSprites_.at(isOpen));
    } else {
        settingsButton_->setBackgroundSprite(isOpen ? settingsSprites_.at(1)
                                                    : messageSprites_.at(0));
    }
}

void RightPanel::onSomewhereClick() {
    promoButton_->setBackgroundSprite(promoSprites_.at(0));
    settingsButton_->setBackgroundSprite(settingsSprites_.at(0));
    hideRightPanel();
}

void RightPanel::showRightPanel() {
    if (std::exchange(isShown_, true)) {
        return;
    }
    signalOnOpened.Invoke();
    if (!closedPosition_) {
        closedPosition_ = panelBackground_->getPosition();
    }
    tween_->stopAllActions(panelBackground_);
    backgroundNode_->setActive(true);
    tween_->runAction(panelBackground_, MoveTo(slideSeconds, openPosition()));
    if (blackOverlay_) {
        blackOverlay_->show();
    }
    showBeside(false);
}

Vec2 RightPanel::openPosition() const {
    auto width = static_cast<float>(panelBackground_->object().find<Widget>()->width());
    return *closedPosition_ - Vec2{width, 0};
}

void RightPanel::hideRightPanel() {
    if (!std::exchange(isShown_, false)) {
        return;
    }
    mode_ = RightPanelMode::ModeClose;
    tween_->stopAllActions(panelBackground_);
    tween_->runAction(panelBackground_,
                      MoveTo(slideSeconds, *closedPosition_)
                          ->then(CallFunc(bind(this, &RightPanel::onFullyHidden))));
    if (blackOverlay_) {
        blackOverlay_->hide();
    }
    showBeside(true);
}

void RightPanel::showBeside(bool isShown) {
    if (beside_) {
        tween_->stopAllActions(beside_);
        tween_->runAction(beside_, FadeToWidget(slideSeconds, isShown ? 1 : 0));
    }
}

bool RightPanel::goBack() {
    bool wasShown = isShown_;
    if (wasShown) {
        onSomewhereClick();
    }
    return wasShown;
}

void RightPanel::onFullyHidden() {
    stateLayout_.setState(RightPanelMode::ModeClose);
    backgroundNode_->setActive(false);
    if (blackOverlay_) { // it would go on catching every press, unseen
        blackOverlay_->object().setActive(false);
    }
}

} // namespace game
