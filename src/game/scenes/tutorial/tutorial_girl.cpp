/*
 * Grows the heroine into view when she starts and shrinks her away on hide. Both run as tweens on
 * the same node of her own object, so the later one has to stop the earlier. Her picture can also
 * be mirrored, where the template has one.
 */
#include "game/scenes/tutorial/tutorial_girl.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void TutorialGirl::describe(ComponentClass& c) {
    c.required("label", &TutorialGirl::label);
    c.optional("continueButton", &TutorialGirl::continueButton);
    c.optional("heroSprite", &TutorialGirl::heroSprite);
}

void TutorialGirl::flipImage() {
    if (!heroSprite) {
        return;
    }
    static_assert(static_cast<int>(Mirror::Both) == 3, "each direction has a bit");
    // Toggles the horizontal bit and leaves the vertical one alone: Both becomes Vertical, and a
    // second flip restores the first state.
    heroSprite->setMirror(static_cast<Mirror>(static_cast<int>(heroSprite->mirror()) ^
                                              static_cast<int>(Mirror::Horizontal)));
}

void TutorialGirl::onStart() {
    object().setLocalScale({0.02f, 0.02f, 1});
    object().findOrAdd<UTweenManager>().runAction(
        &object().findOrAdd<UTweenable>(), Ease(Easing::EaseOutBack(), ScaleTo(GrowSeconds, 1)));
}

void TutorialGirl::hide() {
    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    Ref<UTweenable> node = &object().findOrAdd<UTweenable>();
    // She may be sent away while still growing, and two tweens would then pull her scale in
    // opposite directions.
    tween.stopAllActions(node);
    tween.runAction(node, ScaleTo(0.15f, 0));
}

} // namespace game
