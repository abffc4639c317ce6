#include "game/scenes/one_camera.h"

#include "engine/objects/field_kinds.h"

#include <algorithm>

namespace game {

void OneCamera::describe(ComponentClass& c) { c.optional("mainCamera", &OneCamera::mainCamera); }

void OneCamera::onWake() {
    auto hasMain = [](const Object* root) {
        std::vector<OneCamera*> cameras = root->findAllInChildren<OneCamera>();
        return std::ranges::any_of(cameras, &OneCamera::mainCamera);
    };
    if (!mainCamera && std::ranges::any_of(Object::roots(), hasMain)) {
        object().destroy();
    }
}

} // namespace game
