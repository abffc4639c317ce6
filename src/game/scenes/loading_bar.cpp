#include "game/scenes/loading_bar.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "engine/values/random.h"
#include "framework/texts/translation.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

namespace game {

void LoadingBar::describe(ComponentClass& c) {
    c.required("percentsLabel", &LoadingBar::percentsLabel_);
    c.required("loadingLine", &LoadingBar::loadingLine_);
    c.required("textsLabel", &LoadingBar::textsLabel_);
}

void LoadingBar::onWake() {
    texts_ = {Translation::_("Vidaz is cooking apple jam"),
              Translation::_("Grandpa is repairing the tractor"),
              Translation::_("Grandma plants a coconut palm in the garden"),
              Translation::_("William tries to recognize Vidaz`s farm"),
              Translation::_("Uncle Robert helps to choose new bushes with Ommeline Ann.")};
    percentsLabel_->setText("");
    loadingLine_->setValue(0);
    // Any but the last, which belongs to the end.
    int last = static_cast<int>(texts_.size()) - 1;
    textsLabel_->setText(texts_[static_cast<std::size_t>(globalRandom().below(last))]);
}

void LoadingBar::updatePercents(float percents) {
    percentsLabel_->setText(fmt::format("{}%", std::lround(percents)));
    loadingLine_->setValue(percents / 100);
    auto quarter = static_cast<std::size_t>(std::max(percents, 0.0f) / 25);
    if (quarter < texts_.size()) {
        textsLabel_->setText(texts_[quarter]);
    }
}

} // namespace game
