#include "game/level/spent_coins.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/sprite_widget.h"
#include "framework/tweens/tween_manager.h"
#include "game/shops/coins_manager.h"

#include <utility>

namespace game {

void SpentCoins::describe(ComponentClass& c) { c.required("icon", &SpentCoins::icon_); }

void SpentCoins::onEnable() {
    coins_ = CoinsManager::Instance().coinsQuantity();
    CoinsManager::Instance().signalOnCoinsUpdated.AddListener(
        bind(this, &SpentCoins::onCoinsUpdated));
}

void SpentCoins::onDisable() {
    CoinsManager::Instance().signalOnCoinsUpdated.RemoveListener(
        bind(this, &SpentCoins::onCoinsUpdated));
}

void SpentCoins::onCoinsUpdated(std::int32_t coins) {
    if (std::exchange(coins_, coins) > coins) {
        flyAway();
    }
}

void SpentCoins::flyAway() {
    constexpr int count = 7;
    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    Vec2 start = icon_->object().localPosition().xy();
    Vec2 below = start - Vec2{0, 260};
    for (int i = 0; i < count; ++i) {
        Object& coin = Object::create("spent", &object());
        auto& picture = coin.add<SpriteWidget>();
        picture.setSprite(icon_->sprite());
        picture.setSize(76, 76);
        Ref<UTweenable> node = &coin.add<UTweenable>();
        node->setPosition(start);
        node->setAlphaWidget(0);
        float delay = 0.3f + 0.07f * static_cast<float>(i); // the offer closes first
        tween.runAction(node, DelayTime(delay)
                                  ->then(FadeToWidget(0.05f, 1))
                                  ->then(DelayTime(0.5f))
                                  ->then(FadeToWidget(0.15f, 0)));
        tween.runAction(node, DelayTime(delay)
                                  ->then(Ease(Easing::EaseIn(), MoveTo(0.7f, below)))
                                  ->then(RemoveFromParent()));
    }
}

} // namespace game
