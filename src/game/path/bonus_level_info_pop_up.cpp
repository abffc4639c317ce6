/*
 * Runs the pop-up's clock towards the end of the event, and lets the play button answer the
 * question with true, which is what a caller awaiting createPopUp receives.
 */
#include "game/path/bonus_level_info_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "game/path/bonus_collection_manager.h"
#include "game/scenes/widgets/backward_timer.h"

namespace game {

void BonusLevelInfoPopUp::describe(ComponentClass& c) {
    // The base's fields are described first, and this class adds its own to them.
    PopUp::describe(c);
    c.required("backwardTimer", &BonusLevelInfoPopUp::backwardTimer_);
    c.operation("onPlayClick", &BonusLevelInfoPopUp::onPlayClick);
}

void BonusLevelInfoPopUp::onStart() {
    backwardTimer_->startTimer(BonusCollectionManager::Instance().getEndTime());
}

} // namespace game
