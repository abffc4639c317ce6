#pragma once

#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "game/scenes/scene_layer.h"

#include <memory>
#include <string>

namespace engine {
class Panel;
class Widget;
} // namespace engine

namespace game {

// Lets short messages float up over a scene, one after another.
class ToastViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    void showToast(const std::string& text);

private:
    void startToastAnimation(const std::string& text);

    Template prefabToastLabel_;
    Ref<Panel> panel_;
    Ref<Widget> toastStartPoint_;
    std::shared_ptr<const SoundClip> soundOnToast_;
    double lastToastEndTime_ = 0;
};

} // namespace game
