#pragma once

#include "engine/drawing/renderer.h"
#include "engine/values/random.h"

#include <vector>

namespace engine {

// A burst or a stream of small pictures on the map: dust, sparks, leaves. It begins when its object
// is enabled, and destroys the object when the last particle has gone.
class Particles : public Renderer {
public:
    static void describe(ComponentClass& c);

    std::shared_ptr<const Sprite> sprite;
    float duration = 0.1f; // in which they come
    int count = 10;
    float lifetime = 1;
    // Units a second, into a cone around a direction; 90 degrees are up.
    float speed = 1;
    float direction = 90;
    float spread = 180;
    float gravity = 0;
    float spin = 0; // degrees a second, either way
    float startSize = 1;
    float endSize = 1;
    Colour startColour;
    Colour endColour{1, 1, 1, 0};
    bool looping = false;

    void draw(Painter& painter) const override;

private:
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        float angle;
        float spin;
        float age;
    };

    void onEnable() override;
    void onUpdate() override;

    std::vector<Particle> particles_;
    SeededRandom random_{1}; // of its own: what is only seen must not change the game's chance
    float time_ = 0;
    int born_ = 0;
};

} // namespace engine
