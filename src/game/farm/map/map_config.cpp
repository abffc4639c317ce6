#include "game/farm/map/map_config.h"

#include "engine/drawing/sprite_library.h"
#include "framework/loading/loading_timer.h"
#include "game/farm/world/ser_world.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api_online.h"
#include "game/player/player.h"

#include <fmt/format.h>

namespace game {

namespace {

Task<> findPictures(const SerGroup& group) {
    for (const auto& object : group.childObjects) {
        MapConfig::mapSprite(object->getCurrentSpriteName());
    }
    co_await LoadingTimer::makeAPause();
    for (const auto& child : group.childGroups) {
        if (!child->isConditionalGroup || child->isVisibleIn(group.currentState)) {
            Task<> finding = findPictures(*child);
            co_await finding;
        }
    }
}

} // namespace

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

LoadingTaskPtr MapConfig::getPicturesLoadingTask() {
    return LoadingTaskCoroutineSimple::create([]() -> Task<> {
        std::optional<Player> known = ApiOnline::offlinePlayer();
        std::unique_ptr<SerWorld> farm = WorldHolder::Instance().createWorld(
            known ? known->completedTasks : std::vector<CompletedTask>());
        Task<> finding = findPictures(*farm->root);
        co_await finding;
    });
}

} // namespace game
