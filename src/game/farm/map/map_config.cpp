#include "game/farm/map/map_config.h"

#include "engine/drawing/sprite_library.h"

#include <fmt/format.h>

namespace game {

std::shared_ptr<const Sprite> MapConfig::mapSprite(std::string_view name) {
    return name.empty() ? nullptr : findSprite(fmt::format("map/{}", name));
}

std::shared_ptr<const Sprite> MapConfig::taskSprite(std::string_view name) {
    return name.empty() ? nullptr : findSprite(fmt::format("icons/{}", name));
}

std::shared_ptr<const SoundClip> MapConfig::clickSound(std::string_view name) {
    return name.empty() ? nullptr : findSound(name);
}

Template MapConfig::particleSystem(std::string_view name) {
    return name.empty() ? Template() : Template::named(name);
}

Template MapConfig::objectPrefab(std::string_view name) {
    return name.empty() ? Template() : Template::named(std::string(name));
}

} // namespace game
