#pragma once

#include "engine/drawing/renderer.h"
#include "game/farm/world/ser_object.h"
#include "game/fwd.h"

#include <memory>
#include <string_view>
#include <vector>

namespace game {

// Shows one picture after another: sails that turn, water that runs.
class MapSpriteAnimation final : public Component {
public:
    void setFrames(const SerSpriteAnimation& animation);
    // It runs only in some states of its group. In others its last picture stays.
    void setState(std::string_view stateId);

private:
    void onStart() override { showFrame(); }
    void onUpdate() override;
    void showFrame();

    std::vector<std::shared_ptr<const Sprite>> frames_;
    std::vector<std::string> states_;
    float secondsPerFrame_ = 0;
    float time_ = 0;
    std::size_t frame_ = 0;
};

} // namespace game
