/*
 * Passes text and colour on to the Label beside it, which is looked up on first use and then kept.
 * A text that arrives before onWake wins over that of the layout, because setText leaves a mark
 * and onWake checks it.
 */
#include "game/scenes/widgets/candy_label.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"

#include <utility>

namespace game {

void CandyLabel::describe(ComponentClass& c) {
    c.optional("labelText", &CandyLabel::labelText);
    c.optional("translateLabel", &CandyLabel::translateLabel);
}

Label& CandyLabel::uilabel() const {
    if (!label_) {
        label_ = object().find<Label>();
    }
    return *label_;
}

const std::string& CandyLabel::text() const { return uilabel().text(); }

void CandyLabel::setText(std::string text) {
    // An empty text counts as well, so a caller can blank the label before it wakes.
    has_assigned_ = true;
    uilabel().setText(std::move(text));
}

void CandyLabel::setColor(Colour colour) { uilabel().setColour(colour); }

void CandyLabel::onWake() {
    if (!has_assigned_) {
        setText(translateLabel ? Translation::_(labelText) : labelText);
    }
}

} // namespace game
