#include "game/social/merge_profiles_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/gg_button.h"

#include <string>
#include <utility>

namespace game {

void MergeProfileInfoViewer::describe(ComponentClass& c) {
    c.required("labelLevels", &MergeProfileInfoViewer::labelLevels_);
    c.required("labelCoins", &MergeProfileInfoViewer::labelCoins_);
    c.required("labelCrystals", &MergeProfileInfoViewer::labelCrystals_);
    c.required("buttonLoad", &MergeProfileInfoViewer::buttonLoad_);
}

void MergeProfileInfoViewer::init(MergeProfileDiff profile) {
    diff_ = std::move(profile);
    labelLevels_->setText(
        Translation::_("Level {count}", {{"count", std::to_string(diff_.level)}}));
    labelCoins_->setText(NumbersFormat::formatLongNumber(diff_.coins));
    labelCrystals_->setText(NumbersFormat::formatLongNumber(diff_.crystals));
    buttonLoad_->signalOnClick.AddListener(bind(this, &MergeProfileInfoViewer::onClick));
}

void MergeProfilesPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("currentPlayer", &MergeProfilesPopUp::currentPlayer_);
    c.required("previousPlayer", &MergeProfilesPopUp::previousPlayer_);
}

void MergeProfilesPopUp::init(const MergeProfileResult& options) {
    currentPlayer_->init(options.currentPlayer.value());
    previousPlayer_->init(options.previousPlayer.value());
    for (const Ref<MergeProfileInfoViewer>& card : {currentPlayer_, previousPlayer_}) {
        card->signalOnLoadClick.AddListener(bind(this, &MergeProfilesPopUp::onLoadClick));
    }
}

} // namespace game
