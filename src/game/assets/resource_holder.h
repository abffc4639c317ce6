#pragma once

#include "engine/drawing/sprite.h"
#include "engine/frame/task.h"
#include "engine/values/ordered_map.h"
#include "framework/signals/callbacks.h"
#include "game/assets/fwd.h"

#include <memory>
#include <string>
#include <string_view>

namespace game {

// Large pictures that are needed together for a while, such as the ground of one level. Their
// memory is given back by `unload`, or with the last holder.
class ResourceHolder : public std::enable_shared_from_this<ResourceHolder> {
public:
    // Not loaded yet, even if it was there and loaded.
    void addFile(std::string_view file) { textures_[file] = nullptr; }
    std::shared_ptr<const Sprite> getTexture(std::string_view file) const;
    // Pictures are found by what stands before the first point.
    static std::string getFileName(std::string_view file);

    // Whatever isn't loaded yet, now or behind a progress bar.
    void loadSync();
    LoadingTaskPtr getLoadTask();
    void unload();
    bool isLoaded() const { return isLoaded_; }

private:
    Task<> loadTextures(CallbackPercents percents, CallbackVoid done);

    OrderedMap<std::string, std::shared_ptr<const Sprite>> textures_;
    bool isLoaded_ = false;
    int loads_ = 0;
};

} // namespace game
