/*
 * Makes and animates what stands above the dark cover: the heroine, the skip button and the arrow.
 * The heroine and the button are made when first asked for and then kept, so the design has to be
 * chosen before that. On waking it may claim the touches until she has grown; on starting it sets
 * the timer that ends this claim, brings in the skip button and shows or hides the arrow. Hiding
 * sends the heroine away and calls back after a short delay.
 */
#include "game/scenes/tutorial/tutorial_content.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/tutorial/tutorial_arrow.h"
#include "game/scenes/tutorial/tutorial_girl.h"
#include "game/scenes/widgets/anchor_full_screen.h"
#include "game/scenes/widgets/candy_button.h"

#include <cmath>
#include <utility>

namespace game {

void TutorialContent::describe(ComponentClass& c) {
    c.required("anchor", &TutorialContent::anchor);
    c.required("tween", &TutorialContent::tween);
    c.optional("skipPrefab", &TutorialContent::skipPrefab);
    c.required("girlPrefab", &TutorialContent::girlPrefab);
    c.optional("girlNoContinuePrefab", &TutorialContent::girlNoContinuePrefab);
    c.optional("girlRightPrefab", &TutorialContent::girlRightPrefab);
    c.optional("girlRightNoContinuePrefab", &TutorialContent::girlRightNoContinuePrefab);
    c.optional("tutorialArrow", &TutorialContent::tutorialArrow);
    c.optional("showTutorialArrow", &TutorialContent::showTutorialArrow);
}

const ChildPrefab& TutorialContent::getGirlPrefab(TutorialTextBlockDesign design) const {
    const ChildPrefab* wanted = &girlPrefab;
    switch (design) {
    case TutorialTextBlockDesign::WithContinueButton:
        break;
    case TutorialTextBlockDesign::NoContinueButton:
        wanted = &girlNoContinuePrefab;
        break;
    case TutorialTextBlockDesign::WithContinueButtonRight:
        wanted = &girlRightPrefab;
        break;
    case TutorialTextBlockDesign::NoContinueButtonRight:
        wanted = &girlRightNoContinuePrefab;
        break;
    }
    // A design whose prefab the template lacks falls back to girlPrefab, which describe makes a
    // required field, so there is always one to use.
    return wanted->isValid() ? *wanted : girlPrefab;
}

TutorialGirl& TutorialContent::girl() {
    // textBlockDesign counts only at this moment; once she exists, a change to it does nothing.
    if (!girl_) {
        girl_ = getGirlPrefab(textBlockDesign).create<TutorialGirl>();
    }
    return *girl_;
}

CandyButton* TutorialContent::skipButton() {
    if (!skipButton_) {
        skipButton_ = skipPrefab.create<CandyButton>();
    }
    return skipButton_.get();
}

void TutorialContent::setDepth(int depth) { object().find<Panel>()->setDepth(depth); }

void TutorialContent::positionTutorialArrow(Vec2 place, float angle, float size) {
    if (tutorialArrow) {
        Object& arrow = tutorialArrow->object();
        arrow.setLocalPosition({place, arrow.localPosition().z});
        // Widgets take whole sizes, so 49.6 becomes 50. The arrow's fitSize copies this size to
        // the picture and therefore has to come after setSize.
        int side = static_cast<int>(std::lround(size));
        tutorialArrow->setSize(side, side);
        arrow.find<TutorialArrow>()->fitSize();
        setTutorialArrowAngle(angle);
    }
}

void TutorialContent::setTutorialArrowAngle(float angle) {
    if (tutorialArrow) {
        tutorialArrow->object().find<TutorialArrow>()->setAngle(angle);
    }
}

// Whoever still swaps pieces or hurries a scene would send her away before he has read a word. But who has
// pressed her own button waits for what she says next.
void TutorialContent::onWake() {
    // The claim stays in unread_ until the timer in onStart drops it. When a touch is just being
    // answered none is taken, and the timer then clears an empty claim.
    if (!uiTouches().isAnswering()) {
        unread_ = uiTouches().keepFromClicks(object());
    }
}

void TutorialContent::onStart() {
    tween->delayTime(TutorialGirl::GrowSeconds, [this] { unread_ = nullptr; });
    // Once the button has found its place, which it must do in its full size.
    layOutLater(bind(this, &TutorialContent::showSkipButton));
    if (tutorialArrow) {
        // The flag is applied here and not looked at again, so setting it later neither shows nor
        // hides the arrow.
        tutorialArrow->object().setActive(showTutorialArrow);
    }
}

void TutorialContent::showSkipButton() {
    if (CandyButton* skip = skipButton()) {
        Ref<UTweenable> node = &skip->object().findOrAdd<UTweenable>();
        // Starts tiny and grows in the same time as the heroine, so both are ready together. The
        // easing goes a little beyond full size before it settles.
        node->setScale({0.02f, 0.02f});
        tween->runAction(node, Ease(Easing::EaseOutBack(), ScaleTo(TutorialGirl::GrowSeconds, 1)));
    }
}

void TutorialContent::hide(CallbackVoid hidden) {
    girl().hide();
    if (tutorialArrow) {
        tutorialArrow->object().setActive(false); // the next one may point elsewhere already
    }
    // These 0.2 seconds outlast the 0.15 that the heroine takes to shrink and the cover to fade.
    // Tutorial destroys itself in the callback, so a shorter delay would cut both off.
    tween->delayTime(0.2f, std::move(hidden));
}

} // namespace game
