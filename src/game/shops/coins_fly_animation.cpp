#include "game/shops/coins_fly_animation.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/animation_utils.h"

namespace game {

namespace {

constexpr int COINS_QUANTITY = 5;
constexpr float COINS_FLY_DURATION = 0.7f;
constexpr float PAUSE_BETWEEN_COINS_LAUNCHES = 0.06f;
constexpr float tilt = -35;

} // namespace

void CoinsFlyAnimation::describe(ComponentClass& c) {
    c.required("animationZone", &CoinsFlyAnimation::animationZone_);
    c.required("prefabTableSprite", &CoinsFlyAnimation::prefabTableSprite_);
    c.required("coinsClip", &CoinsFlyAnimation::coinsClip_);
    c.optional("soundCollectCoins", &CoinsFlyAnimation::soundCollectCoins_);
    c.required("coinsFlyFrom", &CoinsFlyAnimation::coinsFlyFrom_);
    c.required("coinsFlyTo", &CoinsFlyAnimation::coinsFlyTo_);
}

void CoinsFlyAnimation::fly() { launch(); }

Task<> CoinsFlyAnimation::launch() {
    coins_.clear();
    for (int i = 0; i < COINS_QUANTITY; ++i) {
        co_await seconds(PAUSE_BETWEEN_COINS_LAUNCHES);
        launchCoin(i);
    }
    if (soundCollectCoins_) {
        SoundManager::playEffect(soundCollectCoins_);
    }
}

void CoinsFlyAnimation::launchCoin(int index) {
    TableObject coin = AnimationUtils::createAnimationObjectOptimized(
        coinsClip_, animationZone_->object(), prefabTableSprite_, params_.depth);
    coins_.push_back(coin);
    coin.node->setRotation(tilt);
    AnimationUtils::playAnimation(*coin.sprite, inZone(*coinsFlyFrom_), params_.startSize,
                                  params_.startSize, true, coinsClip_, {});

    auto& tween = object().findOrAdd<UTweenManager>();
    tween.runAction(coin.node,
                    ScaleTo(COINS_FLY_DURATION, static_cast<float>(params_.endSize) /
                                                    static_cast<float>(params_.startSize)));
    int landed = index == COINS_QUANTITY - 1 ? 100 : 0;
    tween.runAction(
        coin.node,
        MoveToBezier(COINS_FLY_DURATION, params_.maxPos, inZone(*coinsFlyTo_))
            ->then(CallFunc([this, landed] { signalOnPartOfCoinsFinishedFlying.Invoke(landed); }))
            ->then(RemoveFromParent()));
}

Vec2 CoinsFlyAnimation::inZone(const Object& place) const {
    Vec3 point = animationZone_->object().pointToLocal(place.worldPosition());
    return {point.x, point.y};
}

void CoinsFlyAnimation::stop() {
    auto& tween = object().findOrAdd<UTweenManager>();
    for (const TableObject& coin : coins_) {
        tween.stopAllActions(coin.node);
        if (coin.node) {
            coin.node->object().destroy();
        }
    }
    coins_.clear();
}

} // namespace game
