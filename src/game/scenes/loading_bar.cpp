#include "game/scenes/loading_bar.h"

#include "engine/frame/clock.h"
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

constexpr double secondsToRead = 3;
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
    // Most loadings are so short that it is the only one.
    showText(static_cast<std::size_t>(globalRandom().below(static_cast<int>(texts.size()))));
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
    // The first screen stands before its texts can be shown in the player's language.
    double now = gameClock().realTime();
    if (!Translation::Instance().isInitDone()) {
        textsLabel_->setText("");
    } else if (now >= readAt_) {
        textsLabel_->setText(Translation::_(texts[number]));
        readAt_ = now + secondsToRead;
    }
}

} // namespace game
