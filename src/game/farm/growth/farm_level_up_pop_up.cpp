#include "game/farm/growth/farm_level_up_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/farm/builder_config.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/pop_up_holder.h"
#include "game/scenes/prize_flight.h"
#include "game/scenes/widgets/candy_button.h"

#include <algorithm>
#include <string>

namespace game {

void FarmLevelUpPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("okButton", &FarmLevelUpPopUp::okButton_);
    c.required("rewardLabel", &FarmLevelUpPopUp::rewardLabel_);
    c.required("levelLabel", &FarmLevelUpPopUp::levelLabel_);
    c.required("levelUpSpritesPlaces", &FarmLevelUpPopUp::levelUpSpritesPlaces_);
    c.required("stateLayout", &FarmLevelUpPopUp::stateLayout_);
    c.optional("soundFarmLevelUp", &FarmLevelUpPopUp::soundFarmLevelUp_);
}

void FarmLevelUpPopUp::init(const FarmLevelNextLevelInfo& nextLevelInfo) {
    nextLevelInfo_ = nextLevelInfo;
    popUpHolder->isAskedFor = false; // it comes by itself, whatever he has just pressed
}

void FarmLevelUpPopUp::onStart() {
    setTitle(Translation::_("Level Up"));
    levelLabel_->setText(std::to_string(nextLevelInfo_.nextLevelId));
    rewardLabel_->setText("+" + NumbersFormat::formatLongNumber(nextLevelInfo_.rewardCrystals));
    const std::vector<FarmLevelUnlockedItem>& items = nextLevelInfo_.unlockedItems;
    std::size_t shown = std::min(items.size(), levelUpSpritesPlaces_.size());
    stateLayout_.setState(static_cast<LevelUpProductsMode>(shown));
    for (std::size_t i = 0; i < shown; ++i) {
        levelUpSpritesPlaces_[i]->setSprite(BuilderConfig::icon(items[i]));
    }
    okButton_->signalOnClick.AddListener([this] { hideInitiated(); });
    signalOnClose.AddListener(bind(this, &FarmLevelUpPopUp::flyHome));
}

void FarmLevelUpPopUp::onPopUpFullyVisible() { SoundManager::playEffect(soundFarmLevelUp_); }

// They hold their counter before the farm rises.
void FarmLevelUpPopUp::flyHome() {
    if (nextLevelInfo_.rewardCrystals > 0) {
        PrizeFlight::over(*parentScene())
            .fly(rewardLabel_->object(),
                 {{PrizeKind::Crystals, findSprite("icons/crystal"), rewardLabel_->text()}});
    }
}

} // namespace game
