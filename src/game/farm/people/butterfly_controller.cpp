#include "game/farm/people/butterfly_controller.h"

#include "engine/animation/animator.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/scenes/template.h"
#include "engine/values/random.h"
#include "framework/values/random.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace game {

namespace {

constexpr float Speed = 0.4f;    // units of the map a second
constexpr float TurnSpeed = 100; // degrees a second
constexpr float FlyUpHeight = 0.6f;
constexpr float SlowDownDistance = 0.5f;

} // namespace

ButterflyController& ButterflyController::create(Object& map, const SerObject& spot) {
    std::string_view colour = URandom::getArrayRandomElement(
        std::array<std::string_view, 4>{"blue", "orange", "pink", "yellow"});
    Object& object = Object::create("butterfly", &map);
    Object& puppet =
        Template::named(fmt::format("Puppet_meadow_butterfly_{}", colour)).create(&object);
    auto& place = object.add<IsoTransform3D>();
    place.setSize({0.3f, 0.3f, 0.3f});
    place.sortingAnchor = {0.5f, 0, 0.5f};
    place.animator = puppet.find<Animator>();
    place.setPosition(spot.position);
    auto& butterfly = object.add<ButterflyController>();
    butterfly.place_ = &place;
    butterfly.spot_ = &spot;
    place.animator->play(place.animator->currentState(), globalRandom().value());
    butterfly.flutter(0.25f);
    return butterfly;
}

void ButterflyController::flutter(float speed) {
    place_->animator->setParameter("WalkSpeed", speed);
}

void ButterflyController::takeDirection(const SerObject& spot) {
    if (state_ == State::ReadyToGetDirection) {
        spot_ = &spot;
        state_ = State::FlyingToDestination;
        targetHeight_ = place_->Position().y + FlyUpHeight;
        flutter(0.9f);
    }
}

void ButterflyController::onUpdate() {
    float seconds = gameClock().frameTime();
    if (state_ == State::FlyingToDestination) {
        fly(seconds);
    } else if (state_ == State::Resting && (restTime_ -= seconds) < 0) {
        state_ = State::ReadyToGetDirection;
    }
}

// It goes where it looks, and turns towards the flower meanwhile. Near the flower it slows down and
// sinks.
void ButterflyController::fly(float seconds) {
    constexpr float degrees = 180 / std::numbers::pi_v<float>;
    Vec3 position = place_->Position();
    Vec3 way = spot_->position - position;
    float onGround = Vec2{way.x, way.z}.length();
    float turn = std::remainder(std::atan2(way.x, way.z) * degrees - angle_, 360.0f);
    angle_ += std::clamp(turn, -TurnSpeed * seconds, TurnSpeed * seconds);
    place_->setRotation(angle_);

    bool isNear = onGround < SlowDownDistance;
    float forward = isNear ? (onGround + 0.1f) / (SlowDownDistance + 0.1f) : 1;
    float up = isNear ? (way.y < 0 ? -1.0f : 0.0f) : (position.y < targetHeight_ ? 1.0f : 0.0f);
    float step = Speed * seconds;
    place_->setPosition(position + Vec3{std::sin(angle_ / degrees) * forward, up,
                                        std::cos(angle_ / degrees) * forward} *
                                       step);
    if (way.length() < 0.05f) {
        state_ = State::Resting;
        restTime_ = 3 + 4 * globalRandom().value();
        flutter(0.25f);
    }
}

} // namespace game
