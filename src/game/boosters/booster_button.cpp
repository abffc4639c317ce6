/*
 * Keeps a booster button's picture, number, lock and marks in step with a few fields. The setters
 * store a value, and showState() works out from all of them whether the button can be pressed and
 * which marks are visible. A button made by createDynamic() also carries a
 * BoosterButtonAutoupdate, which passes on each change that BoosterManager signals. Clicks leave
 * through signalOnClick with the booster.
 */
#include "game/boosters/booster_button.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "game/assets/global_icon_storage.h"
#include "game/boosters/booster_manager.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/scenes/widgets/gg_button.h"

namespace game {

void BoosterButton::describe(ComponentClass& c) {
    c.required("iconSprite", &BoosterButton::iconSprite_);
    c.required("quantityLabel", &BoosterButton::quantityLabel_);
    c.required("button", &BoosterButton::button_);
    // A layout may leave out the parts from here on, so each is tested before it is used.
    c.optional("boosterModeStateLayout", &BoosterButton::boosterModeStateLayout);
    c.optional("lockedIcon", &BoosterButton::lockedIcon_);
    c.optional("lockedLabel", &BoosterButton::lockedLabel_);
    c.optional("buyMark", &BoosterButton::buyMark_);
    c.optional("checkPlace", &BoosterButton::checkPlace_);
    c.optional("simpleCounterPlace", &BoosterButton::simpleCounterPlace_);
    c.optional("quantityPlace", &BoosterButton::quantityPlace_);
}

BoosterButton* BoosterButton::createDynamic(const ChildPrefab& place, Booster booster) {
    BoosterButton* button = place.create<BoosterButton>();
    if (button) {
        // The booster is set before the updater is added, because the updater reads it in
        // onEnable() to fetch the first number.
        button->setBooster(booster);
        button->object().add<BoosterButtonAutoupdate>();
    }
    return button;
}

BoosterButton* BoosterButton::createStatic(const ChildPrefab& place, Booster booster,
                                           int quantity) {
    BoosterButton* button = place.create<BoosterButton>();
    if (button) {
        button->setBooster(booster);
        button->setQuantity(quantity);
    }
    return button;
}

// Doesn't work out the lock anew, though that depends on the booster: setQuantity() or onStart()
// does so afterwards.
void BoosterButton::setBooster(Booster booster) {
    booster_ = booster;
    iconSprite_->setSprite(GlobalIconStorage::Instance().boosterIcons.getIcon(enumName(booster)));
    if (lockedIcon_) {
        lockedIcon_->setSprite(iconSprite_->sprite());
    }
    if (lockedLabel_) {
        lockedLabel_->setText(
            Translation::_("Level {count}", {{"count", std::to_string(firstLevel())}}));
    }
}

void BoosterButton::setQuantity(int quantity) {
    // An unlimited button drops the number altogether, so a later update from the manager can't
    // replace the ∞.
    if (!is_unlimited_) {
        quantity_ = quantity;
        quantityLabel_->setText(std::to_string(quantity));
        showState();
    }
}

int BoosterButton::firstLevel() const {
    switch (booster_) {
    case Booster::Bomb:
        return GameStory::BombLevel;
    case Booster::Stripes:
        return GameStory::StripedLevel;
    case Booster::Start_BombStripe:
        return GameStory::StartBombStripeLevel;
    case Booster::Start_Super:
        return GameStory::StartSuperLevel;
    case Booster::Start_Moves5:
        return GameStory::StartMoves5Level;
    }
    // A booster without a case gets 0, so no level keeps it locked.
    return 0;
}

bool BoosterButton::isLocked() const {
    // Owning even one lifts the lock. With a first level of 8 and a next level of 5, the button is
    // locked at quantity 0 and open at quantity 1.
    return quantity_ == 0 && !is_unlimited_ &&
           LevelManager::Instance().playerNextLevel() < firstLevel();
}

void BoosterButton::showState() {
    button_->setIsEnabled(enabled_ && !isLocked());
    if (boosterModeStateLayout) {
        boosterModeStateLayout.setState(isLocked() ? BoosterMode::Disabled
                                                   : BoosterMode::NormalBooster);
    }
    if (buyMark_ && simpleCounterPlace_) {
        // The plus and the counter exclude each other, and a check mark hides both.
        bool isMissing = quantity_ == 0 && !is_unlimited_;
        buyMark_->setActive(isMissing && !is_checked_);
        simpleCounterPlace_->object().setActive(!isMissing && !is_checked_);
    }
}

void BoosterButton::setIsEnabled(bool enabled) {
    // The wish is stored apart from the lock, so a button that was enabled while locked opens by
    // itself once a booster arrives.
    enabled_ = enabled;
    button_->setIsEnabled(enabled && !isLocked());
}

void BoosterButton::makeUnlimited() {
    // Must come first: isLocked() reads it, and setIsEnabled() would otherwise leave a locked
    // button off.
    is_unlimited_ = true;
    setIsEnabled(true);
    quantityLabel_->setText("∞");
    showState();
}

void BoosterButton::setCheckboxChecked(bool checked) {
    // Without all three places the call does nothing, and is_checked_ stays false.
    if (checkPlace_ && simpleCounterPlace_ && quantityPlace_) {
        is_checked_ = checked;
        checkPlace_->object().setActive(checked);
        simpleCounterPlace_->object().setActive(!checked);
        quantityPlace_->object().setActive(!checked);
        // Comes last because a missing booster shows the plus instead of the counter that was just
        // switched on.
        showState();
    }
}

std::shared_ptr<const Sprite> BoosterButton::getIcon() const { return iconSprite_->sprite(); }

void BoosterButton::onStart() {
    // The booster is read at the click, so a later setBooster() is respected.
    button_->signalOnClick.AddListener([this] { signalOnClick.Invoke(booster_); });
    // A check set before the start is kept; otherwise the mark is hidden, whatever the layout
    // shows.
    if (!is_checked_ && checkPlace_) {
        checkPlace_->object().setActive(false);
    }
    showState();
}

void BoosterButtonAutoupdate::describe(ComponentClass& c) { c.needs<BoosterButton>(); }

void BoosterButtonAutoupdate::onEnable() {
    BoosterManager& boosters = BoosterManager::Instance();
    boosters.signalBoosterQuantityChanged.AddListener(
        bind(this, &BoosterButtonAutoupdate::updateCount));
    Booster own = object().find<BoosterButton>()->booster();
    // Changes made while the button was disabled were not heard, so the present number is fetched
    // at once.
    updateCount(own, boosters.getBoosterQuantity(own));
}

void BoosterButtonAutoupdate::onDisable() {
    // Built from the same object and method as in onEnable(), so that it names the same listener.
    BoosterManager::Instance().signalBoosterQuantityChanged.RemoveListener(
        bind(this, &BoosterButtonAutoupdate::updateCount));
}

void BoosterButtonAutoupdate::updateCount(Booster booster, int quantity) {
    BoosterButton& button = *object().find<BoosterButton>();
    // The signal comes for every booster whose number changed.
    if (booster == button.booster()) {
        button.setQuantity(quantity);
    }
}

} // namespace game
