#pragma once

#include "game/scenes/widgets/gg_button.h"

#include <memory>

namespace game {

// Switches the music or the sound effects.
class SettingsButton final : public GGButton {
public:
    enum class Mode { Music, Sound };

    static void describe(ComponentClass& c);

    void onClick() override;

private:
    void onStart() override { refreshIcon(); }
    bool settingValue() const;
    void refreshIcon();

    Mode mode_ = Mode::Music;
    Ref<SpriteWidget> icon_;
    std::shared_ptr<const Sprite> spriteOn_;
    std::shared_ptr<const Sprite> spriteOff_;
};

} // namespace game
