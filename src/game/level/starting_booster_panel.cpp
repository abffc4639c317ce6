#include "game/level/starting_booster_panel.h"

#include "engine/objects/field_kinds.h"
#include "game/boosters/booster_button.h"
#include "game/boosters/booster_manager.h"

#include <algorithm>

namespace game {

void StartingBoosterPanel::describe(ComponentClass& c) {
    c.required("boosterButtons", &StartingBoosterPanel::boosterButtons_);
}

void StartingBoosterPanel::createStartingBoosterPanel() {
    selected_ = BoosterManager::Instance().getActiveBoosters();
    std::vector<Booster> shown = BoosterManager::getStartingBoosters();
    for (std::size_t i = 0; i < boosterButtons_.size() && i < shown.size(); ++i) {
        boosterButtons_[i]->setBooster(shown[i]);
        boosterButtons_[i]->object().findOrAdd<BoosterButtonAutoupdate>();
        boosterButtons_[i]->signalOnClick.AddListener(
            bind(this, &StartingBoosterPanel::onBoosterClick));
    }
    uncheckMissing();
}

void StartingBoosterPanel::onBoosterClick(Booster booster) {
    if (std::erase(selected_, booster) > 0) {
        signalBoosterDeactivated.Invoke(booster);
    } else if (BoosterManager::Instance().getBoosterQuantity(booster) < 1) {
        signalBuyBooster.Invoke(booster);
    } else {
        selected_.push_back(booster);
        signalBoosterActivated.Invoke(booster);
    }
    updateBoosterSelection();
}

void StartingBoosterPanel::uncheckAll() {
    selected_.clear();
    updateBoosterSelection();
}

void StartingBoosterPanel::uncheckMissing() {
    std::erase_if(selected_, [](Booster booster) {
        return BoosterManager::Instance().getBoosterQuantity(booster) == 0;
    });
    updateBoosterSelection();
}

BoosterButton* StartingBoosterPanel::getBoosterButton(Booster booster) const {
    for (const Ref<BoosterButton>& button : boosterButtons_) {
        if (button && button->booster() == booster) {
            return button.get();
        }
    }
    return nullptr;
}

void StartingBoosterPanel::updateBoosterSelection() {
    for (const Ref<BoosterButton>& button : boosterButtons_) {
        button->setCheckboxChecked(std::ranges::count(selected_, button->booster()) > 0);
    }
}

} // namespace game
