#include "game/assets/icon_status.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"

#include <fmt/format.h>

namespace game {

void IconStatus::describe(ComponentClass& c) {
    c.required("quantityLabel", &IconStatus::quantityLabel);
    c.required("starLabel", &IconStatus::starLabel);
    c.required("experienceLabel", &IconStatus::experienceLabel);
}

void IconStatus::create(int quantity, int mode) {
    quantityLabel->setText(fmt::format("+{}", quantity));
    starLabel->object().setActive(mode == 0);
    experienceLabel->object().setActive(mode != 0);
}

} // namespace game
