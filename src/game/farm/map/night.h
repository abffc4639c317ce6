#pragma once

#include "engine/animation/clip_view.h"
#include "engine/drawing/renderer.h"
#include "engine/objects/component.h"
#include "game/farm/fwd.h"

#include <string>
#include <vector>

namespace game {

class IsoInput;

// A night on the farm. A veil darkens what the camera sees, and above it shine the windows and lamps that
// are there by now, and a few fireflies. A thing that shines has a second picture for it: map/night_lamp_1
// lies over map/lamp_1. In a storm rain and leaves fly past instead of fireflies; a wind brings only
// leaves, and half the dark.
class Night final : public Component {
public:
    enum class Weather { Calm, Storm, Wind };
    static void fall(WorldRenderer& map, Weather weather = Weather::Calm);
    static bool isNow();
    static void end(); // it may have ended

private:
    struct Light {
        SerObject* thing; // of the drawn map
        std::string shown;
        Ref<SpriteRenderer> picture;
    };

    // What the wind carries through the picture.
    struct Blown {
        Ref<SpriteRenderer> picture;
        Vec2 place; // in shares of the view
        Vec2 speed; // a second
        float spin; // degrees a second
    };

    void onUpdate() override;
    void findLights(const SerGroup& group);
    void scatterFireflies();
    void raiseStorm();
    void blow(const Box& seen);

    Weather weather_ = Weather::Calm;
    Ref<IsoInput> camera_;
    Ref<SpriteRenderer> veil_;
    std::vector<Light> lights_;
    std::vector<Ref<ClipRenderer>> fireflies_;
    std::vector<Blown> blown_;
    float darkest_ = 1;
    float alpha_ = 0;
    bool isEnding_ = false;
};

} // namespace game
