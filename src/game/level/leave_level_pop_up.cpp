#include "game/level/leave_level_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "game/lives/life_manager.h"

namespace game {

void LeaveLevelPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("price", &LeaveLevelPopUp::price_);
    c.required("lostLife", &LeaveLevelPopUp::lostLife_);
    c.operation("leave", &LeaveLevelPopUp::leave);
}

void LeaveLevelPopUp::init(std::optional<int> livesLeft, bool isOnPath) {
    lostLife_->setActive(livesLeft.has_value());
    price_->setText(!livesLeft
                        ? Translation::_(LifeManager::Instance().isUnlimitedLives()
                                             ? "It costs you nothing: your lives are unlimited now."
                                             : "It costs you nothing.")
                    : isOnPath && *livesLeft == 0
                        ? Translation::_("It costs you your last life, and the way begins anew.")
                        : Translation::_("It costs you one life. You would have {count} left.",
                                         {{"count", std::to_string(*livesLeft)}}));
}

void LeaveLevelPopUp::onStart() { setTitle(Translation::_("Leave the level?")); }

} // namespace game
