#include "game/scenes/toast_viewer.h"

#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/game_scene.h"

#include <algorithm>

namespace game {

namespace {

constexpr float moveToast = 300;
constexpr float minTimeBetweenToasts = 0.5f;
constexpr float toastDuration = 1;
constexpr float fadeDuration = 0.2f;

} // namespace

void ToastViewer::describe(ComponentClass& c) {
    c.required("prefabToastLabel", &ToastViewer::prefabToastLabel_);
    c.required("panel", &ToastViewer::panel_);
    c.required("toastStartPoint", &ToastViewer::toastStartPoint_);
    c.optional("soundOnToast", &ToastViewer::soundOnToast_);
}

void ToastViewer::showToast(const std::string& text) {
    object().setActive(true);
    double now = gameClock().gameTime();
    double start = std::max(now, lastToastEndTime_);
    lastToastEndTime_ = start + minTimeBetweenToasts;
    object().findOrAdd<UTweenManager>().delayTime(static_cast<float>(start - now),
                                                  [this, text] { startToastAnimation(text); });
    panel_->setDepth(GameScene::TopMostDepth());
}

void ToastViewer::startToastAnimation(const std::string& text) {
    SoundManager::playEffect(soundOnToast_);
    Object& toast = prefabToastLabel_.create(&toastStartPoint_->object());
    if (auto* label = toast.findInChildren<Label>()) {
        label->setText(text);
    }
    auto& node = toast.findOrAdd<UTweenable>();
    auto& tween = object().findOrAdd<UTweenManager>();
    tween.runAction(&node,
                    DelayTime(toastDuration - fadeDuration)->then(FadeToWidget(fadeDuration, 0)));
    tween.runAction(
        &node,
        MoveTo(toastDuration, node.getPosition() + Vec2{0, moveToast})->then(RemoveFromParent()));
}

} // namespace game
