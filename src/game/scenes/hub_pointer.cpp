#include "game/scenes/hub_pointer.h"

#include "engine/scenes/template.h"
#include "engine/ui/panel.h"
#include "game/scenes/block_gui.h"
#include "game/scenes/pop_up_holder.h"
#include "game/scenes/scene_layer.h"
#include "game/scenes/tutorial/circle_overlay.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/tutorial/tutorial_overlay.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/scenes/widgets/upright_place.h"

#include <utility>

namespace game {

namespace {

// Where the button is seen. What lies in a pop-up is smaller in a window that is too narrow for it, and all is
// in an upright one.
struct Seen {
    Vec2 middle;
    float scale = 1;

    friend bool operator==(const Seen&, const Seen&) = default;
};

Seen seenFrom(const ISceneLayer& layer, const Object& button) {
    bool isSmaller = isWindowUpright() || button.findInParents<PopUpHolder>();
    Box unit = boxIn(&layer.object(), *button.parent(), Box::around({}, {1, 1}));
    return {getCenterPosition(layer, button), isSmaller ? unit.width() : 1};
}

TutorialArrowConfig arrowAt(const Seen& seen, const HubPointer& look) {
    return {look.arrowAngle, look.arrowSize * seen.scale,
            seen.middle + look.arrowPlace * seen.scale};
}

} // namespace

Task<PointerAnswer> pointAt(ISceneLayer& layer, Ref<GGButton> target, std::string text,
                            HubPointer look) {
    // The bright window is larger than the button, and nothing beside that may be pressed.
    BlockGUI block(layer.object());
    block.ignoreLayer(target->object());

    Seen seen = seenFrom(layer, target->object());
    TutorialConfig config;
    config.textBlockDesign = look.textBlockDesign;
    config.tutorialArrow = arrowAt(seen, look);
    config.showSkip = look.showSkip;
    Ref<Tutorial> tutorial = &createCircleOverlayStatic(
        layer, Template::named("TutorialCircle"), std::move(text),
        CircleConfig::createOval(seen.middle, look.windowRadius * seen.scale), config);
    tutorial->placeGirl(look.hintPosition, look.hintRaisedBy);

    TaskSource<PointerAnswer> answer;
    auto skip = [answer] { answer.complete(PointerAnswer::Skipped); };
    tutorial->signalSkipTutorialClick.AddOnce(skip);
    tutorial->signalContinueTutorialClick.AddOnce(skip);
    target->signalOnClick.AddOnce([answer] { answer.complete(PointerAnswer::Pressed); });
    Ref<Panel> lifted;
    if (look.wayOut) {
        block.ignoreLayer(look.wayOut->object());
        look.wayOut->signalOnClick.AddOnce(skip);
        lifted = &look.wayOut->object().add<Panel>();
        lifted->setDepth(tutorial->content->object().find<Panel>()->depth());
    }

    Task<PointerAnswer> waiting = answer.task();
    while (waiting.isRunning()) {
        // The window may change, or what stands beside the button.
        Seen now = target ? seenFrom(layer, target->object()) : seen;
        if (tutorial && std::exchange(seen, now) != now) {
            tutorial->overlay->openWindow(seen.middle, look.windowRadius * (2 * seen.scale));
            TutorialArrowConfig arrow = arrowAt(seen, look);
            tutorial->content->positionTutorialArrow(arrow.arrowPosition, arrow.arrowAngle,
                                                     arrow.arrowSize);
        }
        co_await nextFrame();
    }
    PointerAnswer given = co_await waiting;
    if (tutorial) {
        tutorial->giveWay();
    }
    if (lifted) {
        lifted->object().remove(*lifted);
    }
    co_return given;
}

} // namespace game
