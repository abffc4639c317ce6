#include "game/farm/story/floating_dialog_viewer.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/story/phrase_markup.h"

#include <algorithm>
#include <utility>

namespace game {

void FloatingDialogViewer::describe(ComponentClass& c) {
    c.required("tween", &FloatingDialogViewer::tween);
    c.required("dialogBackground", &FloatingDialogViewer::dialogBackground);
    c.required("dialogTextLabel", &FloatingDialogViewer::dialogTextLabel);
    c.operation("onSkip", &FloatingDialogViewer::onSkip);
}

void FloatingDialogViewer::startDialog(SerDialog dialog, Ref<IsoTransform> follow,
                                       CallbackSuccess callback) {
    CallbackSuccess replaced = std::exchange(callback_, std::move(callback));
    object().setActive(true);
    dialog_ = std::move(dialog);
    phrase_ = 0;
    follow_ = std::move(follow);
    isShown_ = true;
    dialogBackground->setAlpha(0);
    showNextPhrase();
    if (replaced) {
        replaced(false); // and may let somebody else speak
    }
}

void FloatingDialogViewer::showNextPhrase() {
    int timer = ++timers_;
    if (phrase_ >= dialog_.phrases.size()) {
        hide();
        return;
    }
    MDialogPhraseParser phrase(dialog_.phrases[phrase_++].getTranslatedText());
    dialogTextLabel->setText(phrase.getFullPhrase());
    Vec2 size = dialogTextLabel->printedSize();
    dialogBackground->setSize(static_cast<int>(size.x) + 80, static_cast<int>(size.y) + 84);
    dialogBackground->setAlpha(1);
    tween->delayTime(std::max(1.2f, 0.1f * static_cast<float>(phrase.getLength())), [this, timer] {
        if (timer == timers_) {
            showNextPhrase();
        }
    });
}

void FloatingDialogViewer::onSkip() {
    if (isShown_) {
        showNextPhrase();
    }
}

void FloatingDialogViewer::stopDialogs() {
    if (isShown_) {
        hide();
    }
}

void FloatingDialogViewer::hide() {
    ++timers_;
    isShown_ = false;
    object().setActive(false);
    answer(true);
}

void FloatingDialogViewer::answer(bool success) {
    if (CallbackSuccess callback = std::exchange(callback_, {})) {
        callback(success);
    }
}

// The bubble's tail points at the speaker from the lower left corner. It stays on the screen.
void FloatingDialogViewer::onLateUpdate() {
    if (!isShown_) {
        return;
    }
    if (!follow_) {
        hide();
        return;
    }
    constexpr float headHeight = 110;
    Vec2 head = placeOver(follow_->object(), *object().parent()) + Vec2{0, headHeight};
    Vec2 half = dialogBackground->box().size() * 0.5f;
    Vec2 middle = head + Vec2{half.x - 40, half.y + 20};
    if (const UiRoot* root = object().findInParents<UiRoot>()) {
        Vec2 room = root->safeAreaSize() * 0.5f - half;
        middle = {std::clamp(middle.x, -std::abs(room.x), std::abs(room.x)),
                  std::clamp(middle.y, -std::abs(room.y), std::abs(room.y))};
    }
    object().setLocalPosition(middle);
}

} // namespace game
