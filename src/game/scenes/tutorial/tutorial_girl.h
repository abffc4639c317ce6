#pragma once

#include "engine/objects/component.h"
#include "game/scenes/fwd.h"

namespace game {

// The heroine and what she says.
class TutorialGirl final : public Component {
public:
    static constexpr float GrowSeconds = 0.7f; // until she and her words can be read

    static void describe(ComponentClass& c);

    Ref<Label> label;
    Ref<CandyButton> continueButton; // not in every design
    Ref<SpriteWidget> heroSprite;

    void flipImage();
    void hide();

private:
    void onStart() override;
};

} // namespace game
