#include "game/level/booster_panel.h"

#include "engine/objects/field_kinds.h"
#include "framework/tweens/easing.h"
#include "framework/tweens/tween_manager.h"
#include "game/boosters/booster_button.h"
#include "game/boosters/booster_manager.h"

#include <algorithm>

namespace game {

void BoosterPanel::Pair::describe(FieldList& f) {
    f.required("button", &Pair::button);
    f.required("id", &Pair::id);
}

void BoosterPanel::describe(ComponentClass& c) { c.required("boosters", &BoosterPanel::boosters_); }

void BoosterPanel::onStart() {
    for (const Pair& pair : boosters_) {
        pair.button->setBooster(pair.id);
        pair.button->object().findOrAdd<BoosterButtonAutoupdate>();
        pair.button->signalOnClick.AddListener(bind(this, &BoosterPanel::onBoosterClick));
    }
}

BoosterButton* BoosterPanel::getBoosterButton(Booster booster) const {
    auto found = std::ranges::find(boosters_, booster, &Pair::id);
    return found == boosters_.end() ? nullptr : found->button.get();
}

void BoosterPanel::onBoosterClick(Booster booster) {
    BoosterManager& boosters = BoosterManager::Instance();
    boosters.makeNextBoosterUnlimited(unlimited_.has_value(), unlimited_.value_or(booster));
    if (unlimited_ == booster) {
        boosters.signalBoosterSelected.Invoke(booster);
    } else if (level_) {
        boosters.onBoosterClick(*level_, booster, true, true);
    }
}

void BoosterPanel::makeBoosterUnlimited(Booster booster) {
    unlimited_ = booster;
    if (BoosterButton* button = getBoosterButton(booster)) {
        button->makeUnlimited();
        showBright(booster);
    }
}

void BoosterPanel::disableBoosters() {
    ++boosterDisables_;
    setEnabledAll(false);
}

void BoosterPanel::enableBoosters() {
    boosterDisables_ = std::max(0, boosterDisables_ - 1);
    if (boosterDisables_ == 0) {
        setEnabledAll(true);
    }
}

void BoosterPanel::setEnabledAll(bool enabled) {
    for (const Pair& pair : boosters_) {
        pair.button->setIsEnabled(enabled);
        setPale(*pair.button, !enabled);
    }
}

void BoosterPanel::showBright(Booster booster) {
    if (BoosterButton* button = getBoosterButton(booster)) {
        setPale(*button, false);
    }
}

// Slowly at first: most moves are over within a second, and the buttons would flicker with each.
void BoosterPanel::setPale(BoosterButton& button, bool isPale) {
    UTweenManager& tween = button.object().findOrAdd<UTweenManager>();
    Ref<UTweenable> node = &button.object().findOrAdd<UTweenable>();
    tween.stopAllActionsByField(node, UTweenAction::AlphaWidget);
    tween.runAction(node, isPale ? Ease(Easing::EaseIn2(), FadeToWidget(2, 0.5f))
                                 : FadeToWidget(0.15f, 1));
}

} // namespace game
