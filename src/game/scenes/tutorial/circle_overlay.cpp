#include "game/scenes/tutorial/circle_overlay.h"

#include "engine/drawing/camera.h"
#include "game/scenes/scene_layer.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_overlay.h"

#include <utility>

namespace game {

Vec2 getCenterPosition(const ISceneLayer& scene, const Object& object) {
    return placeOver(object, scene.object());
}

Tutorial& createCircleOverlayStatic(ISceneLayer& scene, const Template& prefab, std::string text,
                                    const CircleConfig& circle, const TutorialConfig& config) {
    Tutorial& tutorial = Tutorial::createWithConfig(scene, prefab, config);
    tutorial.setTutorialText(std::move(text));
    tutorial.overlay->openWindow(circle.center, circle.radius * 2);
    return tutorial;
}

} // namespace game
