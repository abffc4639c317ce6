/*
 * Fades a dark cover in and out and cuts a window into it. The window consists of a clip region in
 * the cover and an edge widget drawn around it, which are opened and closed together and share one
 * size. Fading goes through a single node, so each fade concerns everything below it.
 */
#include "game/scenes/tutorial/tutorial_overlay.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/widgets/anchor_full_screen.h"

#include <cmath>

namespace game {

namespace {
constexpr float fadeSeconds = 0.15f;
}

void TutorialOverlay::describe(ComponentClass& c) {
    c.required("node", &TutorialOverlay::node);
    c.required("anchor", &TutorialOverlay::anchor);
    c.required("cover", &TutorialOverlay::cover);
    c.required("windowEdge", &TutorialOverlay::windowEdge);
}

void TutorialOverlay::setDepth(int depth) {
    object().find<Panel>()->setDepth(depth);
    cover->setDepth(depth);
}

// The hole is as large as its edge, which has whole numbers for its size, or a line would show between them.
void TutorialOverlay::openWindow(Vec2 centre, Vec2 size) {
    windowEdge->object().setActive(true);
    windowEdge->object().setLocalPosition({centre, 0});
    windowEdge->setSize(static_cast<int>(std::lround(size.x)),
                        static_cast<int>(std::lround(size.y)));
    cover->setClipping(Clipping::Outside);
    // Takes the size back from the edge after rounding, so setSize must come first: 100.4 by 60.6
    // gives a hole of 100 by 61.
    cover->setClipRegion(centre, windowEdge->box().size());
}

void TutorialOverlay::closeWindow() {
    cover->setClipping(Clipping::None);
    windowEdge->object().setActive(false);
}

void TutorialOverlay::onStart() {
    // The opacity set in the template is the goal of the fade. It must be read before the node is
    // made transparent, or the cover would fade to nothing.
    targetAlpha_ = node->getAlphaWidget();
    node->setAlphaWidget(0);
    object().findOrAdd<UTweenManager>().runAction(node, FadeToWidget(fadeSeconds, targetAlpha_));
}

void TutorialOverlay::hide() {
    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    // Ends a fade-in that may still be running, which would otherwise work against this one.
    tween.stopAllActions(node);
    tween.runAction(node, FadeToWidget(fadeSeconds, 0));
}

} // namespace game
