#pragma once

#include "engine/objects/component.h"
#include "framework/fwd.h"

namespace example {

// Gives its vegetables to whoever presses it, and then grows the next.
class Bed final : public engine::Component {
public:
    static void describe(engine::ComponentClass& c);

private:
    void onUpdate() override;
    void pullOut();

    engine::Ref<framework::UTweenable> plant_;
    float growth_ = 1;
};

} // namespace example
