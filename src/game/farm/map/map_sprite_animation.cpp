#include "game/farm/map/map_sprite_animation.h"

#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "game/farm/map/map_config.h"

#include <algorithm>

namespace game {

void MapSpriteAnimation::setFrames(const SerSpriteAnimation& animation) {
    for (const std::string& name : animation.sprites) {
        frames_.push_back(MapConfig::mapSprite(name));
    }
    states_ = animation.states;
    secondsPerFrame_ = animation.FPS > 0 ? 1 / static_cast<float>(animation.FPS) : 0;
    setEnabled(!frames_.empty());
}

void MapSpriteAnimation::setState(std::string_view stateId) {
    bool runs =
        states_.empty() || std::find(states_.begin(), states_.end(), stateId) != states_.end();
    setEnabled(runs && !frames_.empty());
}

void MapSpriteAnimation::onUpdate() {
    time_ += gameClock().frameTime();
    if (secondsPerFrame_ > 0 && time_ >= secondsPerFrame_) {
        time_ = 0;
        frame_ = (frame_ + 1) % frames_.size();
        showFrame();
    }
}

void MapSpriteAnimation::showFrame() { object().find<SpriteRenderer>()->sprite = frames_[frame_]; }

} // namespace game
