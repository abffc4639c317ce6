/*
 * Fills a button with a caption or a price and fits its labels to its height. The style decides
 * who owns the main label: for a price that stands alone it belongs to the coins, and text from
 * the template or from code is kept out. Quantities may arrive before the start; they are stored
 * and drawn once the fonts have been fitted. Such a price is then aligned with its icon after
 * layout.
 */
#include "game/scenes/widgets/candy_button.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"

#include <algorithm>
#include <utility>

namespace game {

void CandyButton::describe(ComponentClass& c) {
    GGButton::describe(c);
    c.needs<Widget>();
    c.optional("buttonStyle", &CandyButton::buttonStyle);
    c.optional("labelText", &CandyButton::labelText);
    c.optional("translateLabel", &CandyButton::translateLabel);
    c.optional("labelMaxFontSize", &CandyButton::labelMaxFontSize);
    c.optional("coinsQuantity", &CandyButton::coinsQuantity, &CandyButton::setCoinsQuantity);
    c.required("label", &CandyButton::label);
    c.optional("rightLabel", &CandyButton::rightLabel);
    c.optional("leftIconPlace", &CandyButton::leftIconPlace);
    c.optional("rightIconPlace", &CandyButton::rightIconPlace);
}

void CandyButton::onEnable() {
    // Enabling happens repeatedly, so text that code has set must not give way to the template's
    // caption again.
    if (!labelTextFromScript_ && !isCoinsOnMainLabel()) {
        label->setText(translateLabel ? Translation::_(labelText) : labelText);
    }
}

std::string CandyButton::buttonText() const { return isCoinsOnMainLabel() ? "" : label->text(); }

void CandyButton::setButtonText(std::string text) {
    if (!isCoinsOnMainLabel()) {
        labelTextFromScript_ = true;
        label->setText(std::move(text));
    }
}

void CandyButton::fitLabels() {
    int height = object().find<Widget>()->height();
    // A height of 140 gives a font size of 60, an outline of 5, as 60 / 11 is cut to 5, and an
    // icon of 72.
    int fitting = height >= 156 ? 76 : height >= 132 ? 60 : 46;
    int size = labelMaxFontSize > 0 ? labelMaxFontSize : fitting;
    for (const Ref<Label>& shown : {label, rightLabel}) {
        if (shown) {
            shown->setFontSize(size);
            shown->setOutline(std::max(5, size / 11));
        }
    }
    if (rightIconPlace) {
        rightIconPlace->setSize(size + 12, size + 12);
    }
}

void CandyButton::onStart() {
    fitLabels();
    isStarted_ = true;
    // Draws a quantity that came before the start; the initial -1 stands for none, while 0 is a
    // real price.
    if (coins_ >= 0) {
        drawCoins(coins_);
    }
}

void CandyButton::setCoinsQuantity(std::int32_t quantity) {
    // Stores the value in any case, but redraws only for a change after the start.
    if (std::exchange(coins_, quantity) != quantity && isStarted_) {
        drawCoins(quantity);
    }
}

void CandyButton::drawCoins(std::int32_t quantity) {
    if (isCoinsOnMainLabel()) {
        label->setText(quantity == 0 ? Translation::_("Free")
                                     : NumbersFormat::formatLongNumber(quantity));
        // The alignment needs the printed width of the text just set, so it waits for the layout.
        layOutLater(bind(this, &CandyButton::alignCoinsIcon));
    } else if (rightLabel) {
        rightLabel->setText(std::to_string(quantity));
    }
}

// Price and icon stand in the middle together.
void CandyButton::alignCoinsIcon() {
    if (!rightIconPlace) {
        return;
    }
    int height = rightIconPlace->height();
    auto size = static_cast<float>(height);
    rightIconPlace->left = rightIconPlace->right = rightIconPlace->bottom =
        rightIconPlace->top = {};
    rightIconPlace->setSize(height, height);

    if (!labelLeft_) {
        // Remembered only the first time. Adding to the current value instead would push the label
        // further right at each new price.
        labelLeft_ = label->left.absolute;
    }
    // Makes room for the icon: a beginning at 10 and an icon of 72 put the label at 85.6.
    label->left.absolute = *labelLeft_ + size * 1.05f;
    label->updateAnchors();

    Vec3 place = rightIconPlace->object().localPosition();
    // Half the printed width and a small gap to the left of the middle: a text 100 wide with an
    // icon of 72 gives -53.6.
    place.x = -0.05f * size - 0.5f * label->printedSize().x;
    rightIconPlace->object().setLocalPosition(place);
}

} // namespace game
