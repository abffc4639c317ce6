#include "game/scenes/loading_overlay.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/game_scene.h"

#include <utility>

namespace game {

void LoadingOverlay::describe(ComponentClass& c) {
    c.required("tween", &LoadingOverlay::tween_);
    c.required("loadingInner", &LoadingOverlay::loadingInner_);
    c.required("loadingOuter", &LoadingOverlay::loadingOuter_);
    c.required("panel", &LoadingOverlay::panel_);
    c.required("overlay", &LoadingOverlay::overlay_);
}

void LoadingOverlay::onWake() {
    loadingOuter_->setScale({0, 0});
    object().setActive(shown_ > 0);
}

LoadingOverlay::Cover::Cover(const GameScene* scene) {
    if (scene && scene->loading) {
        overlay_ = scene->loading;
        overlay_->show();
    }
}

void LoadingOverlay::Cover::end() {
    if (Ref<LoadingOverlay> overlay = std::exchange(overlay_, nullptr)) {
        overlay->hide();
    }
}

void LoadingOverlay::show() {
    if (shown_++ > 0) {
        return;
    }
    if (leaving_) {
        leaving_->end();
    }
    object().setActive(true);
    loadingOuter_->object().setActive(true);
    tween_->stopAllActions(loadingInner_);
    tween_->stopAllActions(loadingOuter_); // also a `cooldown` that is still to come
    panel_->setDepth(GameScene::TopMostDepth());
    tween_->runAction(loadingInner_, RepeatForever(Ease(Easing::EaseInOut(), RotateBy(2, 810))));
    tween_->runAction(loadingOuter_, Ease(Easing::EaseOutBack(), ScaleTo(0.8f, 1)));
    overlay_->show();
}

void LoadingOverlay::hide() {
    if (--shown_ == 0) {
        leaving_ = leave();
    }
}

Task<> LoadingOverlay::leave() {
    Task<> lightingUp = overlay_->giveWay();
    co_await lightingUp;
    tween_->stopAllActions(loadingOuter_);
    tween_->runAction(loadingOuter_, Ease(Easing::EaseOutBack(), ScaleTo(0.3f, 0))
                                         ->then(CallFunc(bind(this, &LoadingOverlay::cooldown))));
}

void LoadingOverlay::cooldown() {
    tween_->stopAllActions(loadingInner_);
    loadingOuter_->setScale({0, 0});
    loadingOuter_->object().setActive(false);
    object().setActive(false);
}

} // namespace game
