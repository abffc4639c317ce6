#pragma once

#include "engine/ui/widget.h"
#include "game/board_view/fwd.h"

#include <memory>

namespace engine {
class Sprite;
}

namespace game {

// What all pieces cast onto the ground, wherever they are on their way. One widget draws it for all
// of them.
class FruitShadows final : public Widget {
public:
    void draw(Painter& painter) const override;

private:
    void onWake() override;

    Ref<BasicAnimation> animation_;
    std::shared_ptr<const Sprite> shadow_;
};

} // namespace game
