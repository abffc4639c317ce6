#pragma once

#include "engine/values/vector.h"
#include "game/scenes/fwd.h"
#include "game/scenes/tutorial/tutorial_config.h"

#include <string>

namespace game {

// The bright window of a tutorial, in the space of the scene.
struct CircleConfig {
    Vec2 center;
    Vec2 radius;

    static CircleConfig createCircle(Vec2 center, float radius) {
        return {center, {radius, radius}};
    }
    static CircleConfig createOval(Vec2 center, Vec2 radius) { return {center, radius}; }
};

// Where the player sees an object, be it a widget or a thing on the map.
Vec2 getCenterPosition(const ISceneLayer& scene, const Object& object);

Tutorial& createCircleOverlayStatic(ISceneLayer& scene, const Template& prefab, std::string text,
                                    const CircleConfig& circle, const TutorialConfig& config);

} // namespace game
