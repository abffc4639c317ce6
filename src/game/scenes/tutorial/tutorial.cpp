/*
 * Builds a tutorial from a template, stacks its parts above a layer and passes their clicks on.
 * Both creators instantiate the template and run init, which has to settle design, depth and
 * anchors before it makes the heroine and the skip button and links their click signals to the
 * tutorial's own. An owner can then change the text and the heroine's place. It ends with hide,
 * either directly or through giveWay, and the object is destroyed once the content reports that it
 * has gone.
 */
#include "game/scenes/tutorial/tutorial.h"

#include "engine/objects/field_kinds.h"
#include "engine/scenes/template.h"
#include "engine/ui/collider.h"
#include "engine/ui/label.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/scene_layer.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/tutorial/tutorial_girl.h"
#include "game/scenes/tutorial/tutorial_overlay.h"
#include "game/scenes/widgets/anchor_full_screen.h"
#include "game/scenes/widgets/animation_pulse_big_small.h"
#include "game/scenes/widgets/candy_button.h"

#include <utility>

namespace game {

namespace {

// Default has no height of its own. placeGirl filters it out before it asks, so the 0 never
// becomes a place.
float heightOf(TutorialHintPosition position) {
    switch (position) {
    case TutorialHintPosition::Top:
        return 322;
    case TutorialHintPosition::Center:
        return -32;
    case TutorialHintPosition::Bottom:
        return -200;
    case TutorialHintPosition::UpperEdge:
        return 145;
    case TutorialHintPosition::Default:
        break;
    }
    return 0;
}

// A click anywhere that nothing else wants.
GGButton& clickAnywhere(Object& content) {
    // findOrAdd keeps one collider and one button on the content, however often this is called.
    content.findOrAdd<BoxCollider>().size = {10000, 10000};
    return content.findOrAdd<GGButton>();
}

} // namespace

void Tutorial::describe(ComponentClass& c) {
    c.required("content", &Tutorial::content);
    c.optional("overlay", &Tutorial::overlay);
}

Tutorial& Tutorial::create(ISceneLayer& parent, const Template& prefab) {
    Tutorial& tutorial = prefab.create<Tutorial>(&parent.object());
    tutorial.init(parent, {});
    return tutorial;
}

Tutorial& Tutorial::createWithConfig(ISceneLayer& parent, const Template& prefab,
                                     const TutorialConfig& config) {
    Tutorial& tutorial = prefab.create<Tutorial>(&parent.object());
    tutorial.init(parent, config);
    TutorialContent& content = *tutorial.content;
    if (CandyButton* skip = content.skipButton()) {
        skip->object().setActive(config.showSkip);
    }
    // The content reads this flag in its onStart, so it must be set before that runs.
    content.showTutorialArrow = config.tutorialArrow.has_value();
    if (const std::optional<TutorialArrowConfig>& arrow = config.tutorialArrow) {
        content.positionTutorialArrow(arrow->arrowPosition, arrow->arrowAngle, arrow->arrowSize);
    }
    return tutorial;
}

void Tutorial::init(ISceneLayer& parent, const TutorialConfig& config) {
    int depth = parent.myDepth() + config.additionalDepth;
    // The design must be known before the first call of girl(), which makes the heroine once and
    // keeps her.
    content->textBlockDesign = config.textBlockDesign;
    // The content goes one above its cover: on a layer at depth 10 with an additional depth of 2,
    // the cover gets 17 and the content 18.
    content->setDepth(depth + 6);
    content->anchor->AttachTo(parent.object());
    if (overlay) {
        overlay->setDepth(depth + 5);
        overlay->anchor->AttachTo(parent.object());
    }

    if (CandyButton* skip = content->skipButton()) {
        ExtendEvent::AddListener(skip->signalOnClick, signalSkipTutorialClick);
    }
    TutorialGirl& girl = content->girl();
    if (CandyButton* goOn = girl.continueButton.get()) {
        ExtendEvent::AddListener(goOn->signalOnClick, signalContinueTutorialClick);
        if (config.skipOnBlackOverlayClick) {
            // Feeds the wide button into the continue button's own signal, whose listener above
            // passes it on to signalContinueTutorialClick. In a design without a continue button
            // the setting has no effect.
            ExtendEvent::AddListener(clickAnywhere(content->object()).signalOnClick,
                                     goOn->signalOnClick);
        }
        if (config.animateContinueButton) {
            goOn->object().findOrAdd<AnimationPulseBigSmall>();
        }
    }
    placeGirl(config.hintPosition);
    if (config.flipTutorialImage) {
        girl.flipImage();
    }
}

// Moves the parent under which the heroine is made, not herself, and only in height. Top with
// raisedBy 20 gives 342; with Default nothing moves and raisedBy is ignored.
void Tutorial::placeGirl(TutorialHintPosition position, float raisedBy) {
    if (position != TutorialHintPosition::Default) {
        Object& place = content->girlPrefab.parent->object();
        Vec3 old = place.localPosition();
        place.setLocalPosition({old.x, heightOf(position) + raisedBy, old.z});
    }
}

void Tutorial::setTutorialText(std::string text) {
    content->girl().label->setText(std::move(text));
}

Task<> Tutorial::giveWay() {
    // Set before the wait, so that isDark() already says no while the cover can still be seen.
    isLeaving_ = true;
    Task<> waiting = BlackOverlay::untilNothingFollows();
    while (waiting.isRunning()) {
        // Asked anew in each frame, since a pop-up may announce itself at any time during the
        // wait. Closing the window again only sets the same state.
        if (PopUp::isOneOnItsWay()) {
            overlay->closeWindow(); // the button in it goes
        }
        co_await nextFrame();
    }
    hide();
}

void Tutorial::hide() {
    isLeaving_ = true;
    if (overlay) {
        overlay->hide();
    }
    // The callback runs after a delay in the content, so it checks that the tutorial still exists
    // before destroying it.
    content->hide([self = Ref<Tutorial>(this)] {
        if (self) {
            self->object().destroy();
        }
    });
}

} // namespace game
