#include "game/nest/grow_up_event_bar.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/tween_manager.h"
#include "game/nest/grow_up_event_gift.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/scenes/widgets/backward_timer.h"

#include <algorithm>

namespace game {

namespace {

constexpr int lastLevel = GrowUpEventManager::giftsBarLevels.back();

float shareOf(float level) { return std::min(level / lastLevel, 1.0f); }

} // namespace

void GrowUpEventBar::describe(ComponentClass& c) {
    c.required("progressRunner", &GrowUpEventBar::progressRunner_);
    c.required("owl", &GrowUpEventBar::owl_);
    c.required("owls", &GrowUpEventBar::owls_);
    c.required("gifts", &GrowUpEventBar::gifts_);
    c.optional("backwardTimer", &GrowUpEventBar::backwardTimer_);
    c.required("tween", &GrowUpEventBar::tween_);
    c.required("soundGrow", &GrowUpEventBar::soundGrow_);
}

void GrowUpEventBar::show(int levelsPassed) {
    GrowUpEventManager& nest = GrowUpEventManager::Instance();
    level_ = std::clamp(levelsPassed, 0, lastLevel);
    progressRunner_->setValue(shareOf(static_cast<float>(level_)));
    showOwl();
    for (std::size_t i = 0; i < gifts_.size(); ++i) {
        using State = GrowUpEventGift::EventGiftState;
        bool isReceived = nest.hasBeenGiftReceived(GrowUpEventManager::giftsBarLevels.at(i));
        gifts_[i]->eventGiftStateLayout.setState(isReceived ? State::Received : State::ToReceive);
    }
    if (backwardTimer_) {
        backwardTimer_->startTimer(nest.growUpEventEnd());
    }
}

void GrowUpEventBar::showOwl() {
    auto age = std::min(static_cast<std::size_t>(level_), owls_.size() - 1);
    owl_->setSprite(owls_.at(age));
}

void GrowUpEventBar::grow() {
    level_ = std::min(level_ + 1, lastLevel);
    auto level = static_cast<float>(level_);
    tween_->runAction(&progressRunner_->object().findOrAdd<UTweenable>(),
                      Ease(Easing::EaseOut(), ProgressTo(0.7f, shareOf(level + 0.5f)))
                          ->then(Ease(Easing::EaseIn(), ProgressTo(0.3f, shareOf(level)))));
    constexpr float fade = 0.5f;
    Ref<UTweenable> owl = &owl_->object().findOrAdd<UTweenable>();
    tween_->runAction(owl, FadeToWidget(fade, 0)
                               ->then(CallFunc([this] {
                                   showOwl();
                                   SoundManager::playEffect(soundGrow_);
                               }))
                               ->then(FadeToWidget(fade, 1)));
    tween_->runAction(owl, DelayTime(fade)
                               ->then(Ease(Easing::EaseOut(), ScaleTo(0.3f, 1.2f)))
                               ->then(Ease(Easing::EaseOutBack(), ScaleTo(0.4f, 1))));
}

} // namespace game
