#include "game/assets/resource_holder.h"

#include "engine/drawing/sprite_library.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task.h"
#include "framework/time/each_second.h"

#include <fmt/format.h>

#include <utility>
#include <vector>

namespace game {

std::shared_ptr<const Sprite> ResourceHolder::getTexture(std::string_view file) const {
    auto found = textures_.find(file);
    return found == textures_.end() ? nullptr : found->second;
}

std::string ResourceHolder::getFileName(std::string_view file) {
    std::size_t point = file.find('.');
    return std::string(point == 0 ? file : file.substr(0, point));
}

namespace {

// Levels name their grounds as they have always done, wherever these lie now.
std::string pictureOf(std::string_view file) {
    constexpr std::string_view levelBackgrounds = "res/Levels/levelbackground/";
    std::string name = ResourceHolder::getFileName(file);
    return name.starts_with(levelBackgrounds)
               ? "backgrounds/" + name.substr(levelBackgrounds.size())
               : name;
}

std::shared_ptr<const Sprite> orComplain(std::shared_ptr<const Sprite> sprite,
                                         const std::string& file) {
    if (!sprite) {
        logError(fmt::format("Can't load texture={}", file));
    }
    return sprite;
}

} // namespace

void ResourceHolder::loadSync() {
    for (auto& [file, sprite] : textures_) {
        if (!sprite) {
            sprite = orComplain(openSprite(pictureOf(file)), file);
        }
    }
}

LoadingTaskPtr ResourceHolder::getLoadTask() {
    return LoadingTaskSimple::create(
        [self = shared_from_this()](CallbackPercents percents, CallbackVoid done) {
            EachSecond::startCoroutine(self->loadTextures(std::move(percents), std::move(done)));
        });
}

Task<> ResourceHolder::loadTextures(CallbackPercents percents, CallbackVoid done) {
    struct Request {
        std::string file;
        Task<std::shared_ptr<const Sprite>> loading;
    };
    isLoaded_ = true;
    const int load = ++loads_;
    const std::size_t total = textures_.size();
    std::size_t loaded = 0;
    auto report = [&] { percents(static_cast<std::int32_t>(++loaded * 100 / total)); };

    std::vector<Request> requests;
    for (const auto& [file, sprite] : textures_) {
        if (sprite) {
            report();
        } else {
            requests.push_back({file, loadSprite(pictureOf(file))});
        }
    }
    for (const Request& request : requests) {
        std::shared_ptr<const Sprite>& sprite = co_await request.loading;
        // What was unloaded or taken out meanwhile isn't wanted any more.
        if (load == loads_ && textures_.contains(request.file)) {
            textures_[request.file] = orComplain(std::move(sprite), request.file);
        }
        report();
    }
    done();
}

void ResourceHolder::unload() {
    for (auto& [file, sprite] : textures_) {
        sprite = nullptr;
    }
    isLoaded_ = false;
    ++loads_;
}

} // namespace game
