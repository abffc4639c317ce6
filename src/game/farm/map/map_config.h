#pragma once

#include "engine/drawing/sprite.h"
#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "framework/loading/loading_task.h"
#include "game/fwd.h"

#include <memory>
#include <string_view>

namespace game {

// The pictures, sounds and templates that the farm's files call by short names. An empty name and an
// unknown one give nothing.
struct MapConfig {
    static std::shared_ptr<const Sprite> mapSprite(std::string_view name);
    // Icons of tasks and days, and portraits of who works at them.
    static std::shared_ptr<const Sprite> taskSprite(std::string_view name);
    static std::shared_ptr<const SoundClip> clickSound(std::string_view name);
    static Template particleSystem(std::string_view name);
    static Template objectPrefab(std::string_view name);

    // Finds the pictures of the farm as this device last knew it, so that the pool makes them while the
    // player reads the terms or logs in. Drawing the map then waits for few of them.
    static LoadingTaskPtr getPicturesLoadingTask();
};

} // namespace game
