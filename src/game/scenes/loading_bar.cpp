#include "game/scenes/loading_bar.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "engine/values/random.h"
#include "framework/texts/translation.h"

#include <algorithm>
#include <array>
#include <cmath>

#include <fmt/format.h>

namespace game {

namespace {

constexpr std::array texts{"Vidaz is cooking apple jam", "Grandpa is repairing the tractor",
                           "Grandma plants a coconut palm in the garden",
                           "William tries to recognize Vidaz`s farm",
                           "Uncle Robert helps to choose new bushes with Ommeline Ann."};

} // namespace

void LoadingBar::describe(ComponentClass& c) {
    c.required("percentsLabel", &LoadingBar::percentsLabel_);
    c.required("loadingLine", &LoadingBar::loadingLine_);
    c.required("textsLabel", &LoadingBar::textsLabel_);
}

void LoadingBar::onWake() {
    percentsLabel_->setText("");
    loadingLine_->setValue(0);
    // Any but the last, which belongs to the end.
    showText(static_cast<std::size_t>(globalRandom().below(static_cast<int>(texts.size()) - 1)));
}

void LoadingBar::updatePercents(float percents) {
    percentsLabel_->setText(fmt::format("{}%", std::lround(percents)));
    loadingLine_->setValue(percents / 100);
    auto quarter = static_cast<std::size_t>(std::max(percents, 0.0f) / 25);
    if (quarter < texts.size()) {
        showText(quarter);
    }
}

void LoadingBar::showText(std::size_t number) {
    textsLabel_->setText(Translation::_(texts[number]));
}

} // namespace game
