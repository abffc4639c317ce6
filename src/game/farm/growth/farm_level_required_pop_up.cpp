#include "game/farm/growth/farm_level_required_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/candy_button.h"

#include <string>

namespace game {

void FarmLevelRequiredPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("okButton", &FarmLevelRequiredPopUp::okButton_);
    c.required("requiredLevelLabel", &FarmLevelRequiredPopUp::requiredLevelLabel_);
    c.required("levelLabel", &FarmLevelRequiredPopUp::levelLabel_);
}

void FarmLevelRequiredPopUp::onStart() {
    std::string level = std::to_string(levelId_);
    setTitle(Translation::_("Farm Level"));
    requiredLevelLabel_->setText(Translation::_("Required Farm Level {count}", {{"count", level}}));
    levelLabel_->setText(level);
    okButton_->signalOnClick.AddListener([this] { hideInitiated(); });
}

} // namespace game
