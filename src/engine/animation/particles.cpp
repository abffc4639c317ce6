/*
 * Moves, removes, creates and draws the particles of one emitter. Enabling starts it afresh; each
 * update first ages and moves what is there, then drops what is too old, then adds what has become
 * due, and at last destroys the object once a burst is over. Drawing changes nothing and derives
 * size and colour from each particle's age.
 */
#include "engine/animation/particles.h"

#include "engine/drawing/sprite_library.h"
#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"

#include <cmath>

namespace engine {

namespace {

Vec2 towards(float degrees) {
    float angle = degrees * 3.14159265f / 180;
    return {std::cos(angle), std::sin(angle)};
}

Colour mixed(Colour a, Colour b, float share) {
    return {std::lerp(a.r, b.r, share), std::lerp(a.g, b.g, share), std::lerp(a.b, b.b, share),
            std::lerp(a.a, b.a, share)};
}

} // namespace

void Particles::describe(ComponentClass& c) {
    Renderer::describe(c);
    c.required("sprite", &Particles::sprite);
    c.optional("duration", &Particles::duration);
    c.optional("count", &Particles::count);
    c.optional("lifetime", &Particles::lifetime);
    c.optional("speed", &Particles::speed);
    c.optional("direction", &Particles::direction);
    c.optional("spread", &Particles::spread);
    c.optional("gravity", &Particles::gravity);
    c.optional("spin", &Particles::spin);
    c.optional("startSize", &Particles::startSize);
    c.optional("endSize", &Particles::endSize);
    c.optional("startColour", &Particles::startColour);
    c.optional("endColour", &Particles::endColour);
    c.optional("looping", &Particles::looping);
}

void Particles::onEnable() {
    Renderer::onEnable();
    // The object's id is the seed, so the same id gives the same sequence of random numbers each
    // time it is enabled.
    random_ = SeededRandom(static_cast<std::uint64_t>(object().id()));
    particles_.clear();
    time_ = 0;
    born_ = 0;
}

void Particles::onUpdate() {
    float passed = gameClock().frameTime();
    time_ += passed;
    for (Particle& particle : particles_) {
        particle.age += passed;
        // Velocity comes before position, so this frame's step already feels gravity.
        particle.velocity.y -= gravity * passed;
        particle.position += particle.velocity * passed;
        particle.angle += particle.spin * passed;
    }
    std::erase_if(particles_,
                  [this](const Particle& particle) { return particle.age >= lifetime; });

    // How many should have been born since the start, not in this frame, so uneven frames lose
    // none. With a duration of 0.1 and a count of 10, 5 are due at 0.05. A burst stops at its
    // count, looping goes on; without a duration everything comes at once.
    float due = duration > 0 ? time_ / duration : 1;
    int total =
        static_cast<int>((looping ? due : std::fmin(due, 1.0f)) * static_cast<float>(count));
    for (; born_ < total; ++born_) {
        Vec2 way = towards(direction + random_.range(-spread, spread));
        particles_.push_back({{},
                              way * speed * random_.range(0.5f, 1.0f),
                              random_.range(0.0f, 360.0f) * (spin != 0),
                              random_.range(-spin, spin),
                              0});
    }
    // An empty list alone isn't enough, as the first particle may not have been born yet.
    if (!looping && time_ >= duration && particles_.empty()) {
        object().destroy();
    }
}

void Particles::draw(Painter& painter) const {
    if (!sprite) {
        return;
    }
    Vec2 size{static_cast<float>(sprite->width()), static_cast<float>(sprite->height())};
    for (const Particle& particle : particles_) {
        float share = particle.age / lifetime;
        // The length of the axes is units per pixel: at size 1 and 100 pixels per unit it is 0.01,
        // so 50 pixels cover half a unit.
        Vec2 along = towards(particle.angle) *
                     (std::lerp(startSize, endSize, share) / sprite->pixelsPerUnit());
        painter.within({along, {-along.y, along.x}, particle.position})
            .sprite(*sprite, Box::around({}, size), mixed(startColour, endColour, share));
    }
}

} // namespace engine
