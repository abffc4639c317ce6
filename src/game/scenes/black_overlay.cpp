#include "game/scenes/black_overlay.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/widget.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/tutorial/tutorial.h"

#include <algorithm>

namespace game {

namespace {

// Rounding must leave no bright line along the edges.
constexpr float overhang = 5;

bool isDarkTutorial(const Object* part) {
    const auto* tutorial = part->find<Tutorial>();
    return tutorial && tutorial->isDark();
}

// By something else that lasts.
bool isDark() {
    const GameScene* scene = GameScene::activeScene();
    return scene && (scene->isDarkened() || (scene->loading && scene->loading->isShown()) ||
                     std::ranges::any_of(scene->object().children(), isDarkTutorial));
}

} // namespace

void BlackOverlay::describe(ComponentClass& c) {
    c.optional("shownOnCreate", &BlackOverlay::shownOnCreate);
    c.optional("targetAlpha", &BlackOverlay::targetAlpha);
}

void BlackOverlay::onWake() {
    if (auto* rectangle = object().find<AnchoredRectangle>()) {
        if (Ref<Object> covered = rectangle->filledObject()) {
            rectangle->fill(*covered, overhang);
        }
        rectangle->setAlpha(0);
    }
    if (shownOnCreate) {
        show();
    } else {
        object().setActive(isShown_);
    }
}

void BlackOverlay::show() {
    isShown_ = true;
    object().setActive(true);
    fadeTo(object(), fadeSeconds, targetAlpha);
}

void BlackOverlay::hide() {
    isShown_ = false;
    fadeTo(object(), fadeSeconds, 0);
}

Task<> BlackOverlay::untilNothingFollows() {
    constexpr int atOnce = 10; // frames: an answer goes from routine to routine, one in each
    for (int frame = 0; !isDark() && (frame < atOnce || PopUp::isOneOnItsWay()); ++frame) {
        co_await nextFrame();
    }
}

Task<> BlackOverlay::giveWay() {
    Task<> waiting = untilNothingFollows();
    co_await waiting;
    hide();
}

void BlackOverlay::onClick() {
    if (isShown_) {
        signalOnClick.Invoke();
    }
}

} // namespace game
