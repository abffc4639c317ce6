#include "game/level/hint_for_starter_boosters_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "game/assets/global_icon_storage.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/product_id_inner.h"

namespace game {

void HintForStarterBoostersPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("boosterIcon", &HintForStarterBoostersPopUp::boosterIcon_);
    c.required("boosterInfoLabel", &HintForStarterBoostersPopUp::boosterInfoLabel_);
    c.required("useButton", &HintForStarterBoostersPopUp::useButton_);
}

void HintForStarterBoostersPopUp::init(Booster recommended) {
    boosterIcon_->setSprite(
        GlobalIconStorage::Instance().boosterIcons.getIcon(enumName(recommended)));
    boosterInfoLabel_->setText(ProductId_Inner::getBoosterInfo(recommended).description);
    useButton_->signalOnClick.AddListener([this] { answer(true); });
}

} // namespace game
