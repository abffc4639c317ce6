#include "game/scenes/messages/game_story_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/time/each_second.h"
#include "game/scenes/widgets/gg_button.h"

#include <utility>

namespace game {

namespace {

constexpr float startingDelay = 0.1f;
constexpr float oneDuration = 0.3f;
constexpr float oneDelay = 1.2f;

} // namespace

void GameStoryPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("introParts", &GameStoryPopUp::introParts_);
    c.required("tween", &GameStoryPopUp::tween_);
    c.required("introButton", &GameStoryPopUp::introButton_);
    c.required("skipButton", &GameStoryPopUp::skipButton_);
}

void GameStoryPopUp::create(GameScene& parent, Callback<GameStoryPopUp> callback) {
    openPopUp<GameStoryPopUp>(parent, "GameStoryPopUp", std::move(callback));
}

void GameStoryPopUp::onStart() {
    for (const Ref<UTweenable>& part : introParts_) {
        part->setAlphaWidget(0);
    }
    introButton_->signalOnClick.AddListener(bind(this, &GameStoryPopUp::onPress));
    skipButton_->setScale({0.02f, 0.02f});
    tween_->runAction(skipButton_, Ease(Easing::EaseOutBack(), ScaleTo(0.7f, 1)));
    showNextIntro(startingDelay);
}

// A press meanwhile shows the picture itself, and this wait is void.
void GameStoryPopUp::showNextIntro(float delay) {
    tween_->delayTime(delay, [this, expected = shown_] {
        if (shown_ != expected) {
            return;
        }
        if (isAllShown()) {
            EachSecond::waitSecondsInObject(*this, 2 * oneDelay,
                                            bind(this, &GameStoryPopUp::hideInitiated));
        } else {
            showIntro(oneDuration);
        }
    });
}

void GameStoryPopUp::showIntro(float fadeSeconds) {
    tween_->runAction(introParts_[shown_++], FadeToWidget(fadeSeconds, 1));
    showNextIntro(fadeSeconds + oneDelay);
}

void GameStoryPopUp::onPress() {
    if (isAllShown()) {
        hideInitiated();
    } else {
        showIntro(0);
    }
}

} // namespace game
