#include "game/assets/global_icon_storage.h"

#include "engine/objects/field_kinds.h"
#include "framework/ui/persistent_component.h"

namespace game {

namespace {
ProcessValue<Ref<GlobalIconStorage>> instance;
}

void GlobalIconStorage::describe(ComponentClass& c) {
    c.required("avatars", &GlobalIconStorage::avatars);
    c.required("aimIcons", &GlobalIconStorage::aimIcons);
    c.required("heroIcons", &GlobalIconStorage::heroIcons);
    c.required("aimFlyIcons", &GlobalIconStorage::aimFlyIcons);
    c.required("boosterIcons", &GlobalIconStorage::boosterIcons);
    c.required("coinsStorage", &GlobalIconStorage::coinsStorage);
    c.required("livesStorage", &GlobalIconStorage::livesStorage);
    c.required("saleButtons", &GlobalIconStorage::saleButtons);
    c.required("heroesLevelAnimations", &GlobalIconStorage::heroesLevelAnimations);
}

const GlobalIconStorage& GlobalIconStorage::Instance() {
    return *instance ? **instance : persistentComponent<GlobalIconStorage>("NoGlobalIconStorage");
}

void GlobalIconStorage::onWake() {
    *instance = this;
    object().keepThroughScenes();
}

std::shared_ptr<const Sprite> GlobalIconStorage::getDefaultAvatar(int id) const {
    if (avatars.empty()) {
        return nullptr;
    }
    std::size_t at = static_cast<std::size_t>(id);
    return avatars[at < avatars.size() ? at : 0];
}

} // namespace game
