#include "game/assets/named_assets.h"

#include "engine/values/log.h"

#include <fmt/format.h>

namespace game {

std::shared_ptr<const Sprite> IconStorage::getIcon(std::string_view name) const {
    if (auto found = find(name); found != end()) {
        return found->second;
    }
    if (!name.empty()) {
        logWarning(fmt::format("Texture missing {}", name));
    }
    return nullptr;
}

Template PrefabStorage::getExtensionPrefabObject(std::string_view name) const {
    if (auto found = find(name); found != end()) {
        return found->second;
    }
    logError(fmt::format("Feature prefab not found: {}", name));
    return {};
}

SkeletalClip AnimationStorage::getClip(std::string_view id) const {
    if (auto found = find(id); found != end()) {
        return found->second;
    }
    if (!id.empty()) {
        logWarning(fmt::format("Animation missing: {}", id));
    }
    return {};
}

} // namespace game
