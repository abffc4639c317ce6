#pragma once

#include "engine/ui/widget.h"

namespace engine {

// Shows a share by how much of its filling it shows.
class ProgressBar : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Widget> filling;

    // From 0 to 1.
    float value() const { return value_; }
    void setValue(float value);

private:
    void onWake() override { setValue(value_); }

    float value_ = 0;
};

} // namespace engine
