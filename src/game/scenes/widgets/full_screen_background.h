#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// Makes a picture so large that it covers the screen, whatever the screen's shape.
class FullScreenBackground final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<SpriteWidget> background;

    void setBackground(std::shared_ptr<const Sprite> sprite);
    void refresh();

private:
    void onStart() override { refresh(); }
    void onUpdate() override;

    Vec2 covered_; // of the screen, in units
};

} // namespace game
