#include "engine/ui/progress_bar.h"

#include "engine/objects/field_kinds.h"

#include <algorithm>

namespace engine {

void ProgressBar::describe(ComponentClass& c) {
    c.required("filling", &ProgressBar::filling);
    c.optional("value", &ProgressBar::value, &ProgressBar::setValue);
}

void ProgressBar::setValue(float value) {
    value_ = std::clamp(value, 0.0f, 1.0f);
    if (filling) {
        filling->setDrawRegion({0, 0, value_, 1});
    }
}

} // namespace engine
