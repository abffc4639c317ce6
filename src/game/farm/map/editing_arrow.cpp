#include "game/farm/map/editing_arrow.h"

#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/widget.h"

#include <algorithm>

namespace game {

void EditingArrow::describe(ComponentClass& c) {
    c.required("background", &EditingArrow::background);
    c.required("progress", &EditingArrow::progress);
    c.optional("duration", &EditingArrow::duration);
}

void EditingArrow::onWake() { background->setAlpha(0); }

void EditingArrow::onUpdate() {
    float share = gameClock().frameTime() / duration;
    progress->setValue(std::min(progress->value() + share, 1.0f));
    background->setAlpha(std::min(background->alpha() + share / 0.8f, 1.0f));
}

} // namespace game
