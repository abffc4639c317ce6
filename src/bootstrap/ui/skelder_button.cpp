/*
 * Passes the library's button and label calls on to the engine widgets on the same object, or to a
 * label named in the layout.
 */
#include "bootstrap/ui/skelder_button.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

namespace bootstrap {

// Enabling goes through baseButton() unchecked, so a derived class that returns none there must
// override isEnabled and setIsEnabled too.
void SkelderButton::describe(ComponentClass& c) { c.needs<Button>(); }

bool SkelderButton::isEnabled() const { return baseButton()->enabled(); }

void SkelderButton::setIsEnabled(bool enabled) { baseButton()->setEnabled(enabled); }

Button* SkelderButton::baseButton() const { return object().find<Button>(); }

Widget* SkelderButton::widget() const { return object().find<Widget>(); }

void SkelderLabel::describe(ComponentClass& c) { c.optional("label", &SkelderLabel::label); }

std::string SkelderLabel::text() const { return baseLabel()->text(); }

void SkelderLabel::setText(std::string text) { baseLabel()->setText(std::move(text)); }

Label* SkelderLabel::baseLabel() const { return label ? label.get() : object().find<Label>(); }

} // namespace bootstrap
