#include "game/path/bonus_collection_lives_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "game/path/bonus_collection_manager.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void BonusCollectionLivesPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("popupStateLayout", &BonusCollectionLivesPopUp::popupStateLayout_);
    c.required("backwardTimer", &BonusCollectionLivesPopUp::backwardTimer_);
    c.required("refillButton", &BonusCollectionLivesPopUp::refillButton_);
    c.operation("onRefillClick", &BonusCollectionLivesPopUp::onRefillClick);
    c.operation("onPlayClick", &BonusCollectionLivesPopUp::onPlayClick);
}

void BonusCollectionLivesPopUp::onStart() {
    BonusCollectionManager& path = BonusCollectionManager::Instance();
    showState();
    refillButton_->setCoinsQuantity(path.getRefillPrice());
    backwardTimer_->signalOnTimeUp.AddListener(bind(this, &BonusCollectionLivesPopUp::onTimeUp));
    backwardTimer_->startTimer(TimeUtilsMS::Now() + path.getRefillRemainingTime());
}

void BonusCollectionLivesPopUp::showState() {
    bool hasLives = BonusCollectionManager::getRemainingLives() > 0;
    setTitle(Translation::_(hasLives ? "Lives" : "Get more lives"));
    popupStateLayout_.setState(hasLives ? PopUpState::AtLeastOneLive : PopUpState::NoLives);
}

void BonusCollectionLivesPopUp::onTimeUp() {
    if (BonusCollectionManager::Instance().refillIfCan()) {
        showState();
    }
}

} // namespace game
