/*
 * Keeps a displayed number apart from the real one while prizes fly to it. Normally a refresh
 * copies the real count to the display; while animation requests are open, refreshes are ignored
 * and arrivals raise the number instead. When the last request closes, a refresh brings both
 * together again. A flight opens one request at its start and closes it on landing, so the real
 * count should be changed after the flight has begun.
 */
#include "bootstrap/ui/consumable_auto_update.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "framework/device/sound_manager.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/tweens/tween_manager.h"

#include <algorithm>

namespace bootstrap {

namespace {

constexpr std::int32_t soundPause = 150; // in milliseconds: many pieces may arrive together
constexpr float flightSpeed = 900;
constexpr float shortestFlight = 0.3f;

} // namespace

void ConsumablePrizeFlyingPiece::describe(ComponentClass& c) {
    c.optional("animationViewer", &ConsumablePrizeFlyingPiece::animationViewer);
    c.optional("animationClip", &ConsumablePrizeFlyingPiece::animationClip);
    c.optional("sound", &ConsumablePrizeFlyingPiece::sound);
}

void ConsumablePrizeFlyingPiece::onAnimationStarted() {
    if (animationViewer && animationClip.isValid()) {
        animationViewer->setClip(animationClip);
        animationViewer->playLooped();
    }
}

void ConsumablePrizeFlyingPiece::onAnimationFinished() {
    if (sound) {
        SoundManager::playEffectOnce(sound, soundPause);
    }
}

UTweenable& ConsumablePrizeFlyingPiece::tweenNode() const {
    return object().findOrAdd<UTweenable>();
}

void ConsumableAutoUpdate::describe(ComponentClass& c) {
    c.optional("tweenNode", &ConsumableAutoUpdate::tweenNode);
    c.optional("flyingPrizePrefab", &ConsumableAutoUpdate::flyingPrizePrefab);
}

// With its own calculation the count passed is always 0: the first refresh that gets through draws
// 0, and later ones find nothing changed.
void ConsumableAutoUpdate::refresh() { updateCount(customCalculation_ ? 0 : getCurrentCount()); }

void ConsumableAutoUpdate::updateCount(std::int32_t count) {
    if (animationModeRequests_ > 0 || count == displayedCount_) {
        return;
    }
    // A negative count is remembered though not drawn, so the next known one counts as a change.
    displayedCount_ = count;
    if (count >= 0) {
        updateDisplay(count);
    }
}

void ConsumableAutoUpdate::enableAnimationMode() {
    // This must run before the request is counted, as updateCount does nothing afterwards. The
    // flight then starts from the current number.
    if (animationModeRequests_ == 0) {
        refresh();
    }
    ++animationModeRequests_;
}

void ConsumableAutoUpdate::disableAnimationMode() {
    // Surplus calls are ignored, so the number of requests never falls below 0.
    if (animationModeRequests_ > 0 && --animationModeRequests_ == 0) {
        refresh();
    }
}

void ConsumableAutoUpdate::addCount(std::int32_t amount) {
    if (customCalculation_) {
        updateDisplay(amount);
    } else {
        // This bypasses updateCount, which would refuse the change during animation mode.
        displayedCount_ += amount;
        updateDisplay(displayedCount_);
    }
    pulse();
}

void ConsumableAutoUpdate::subtractCount(std::int32_t amount) {
    if (customCalculation_) {
        subtractCustom_ = amount;
        updateDisplay(0);
        return;
    }
    // While several things are under way, nobody knows whose number this would be.
    if (animationModeRequests_ == 1) {
        // With no request open the number isn't lowered either; it then follows the real count
        // through refresh.
        displayedCount_ -= amount;
    }
    updateDisplay(displayedCount_);
}

void ConsumableAutoUpdate::pulse() {
    Ref<UTweenable> node = tweenNode ? tweenNode : &object().findOrAdd<UTweenable>();
    auto& tween = object().findOrAdd<UTweenManager>();
    // Only scaling is stopped, so other tweens of the node go on. A pulse that is cut short still
    // ends at scale 1, through the new one.
    tween.stopAllActionsByField(node, UTweenAction::Scale);
    tween.runAction(node, ScaleTo(0.1f, 1.2f)->then(ScaleTo(0.15f, 1)));
}

IConsumablePrizeFlyingPiece* ConsumableAutoUpdate::createPrizePiece() {
    if (!isAlive() || !object().parent()) {
        return nullptr;
    }
    if (!flyingPrizePrefab) {
        logError("[Caught] flyingPrizePrefab is missing");
        return nullptr;
    }
    // The piece becomes a sibling of the counter, so the counter's pulse doesn't scale it.
    Object& made = flyingPrizePrefab.create(object().parent());
    auto* piece = made.findInChildren<IConsumablePrizeFlyingPiece>();
    if (!piece) {
        logError(flyingPrizePrefab.name() + " needs a ConsumablePrizeFlyingPiece to fly");
        made.destroy();
    }
    return piece;
}

Task<> ConsumableAutoUpdate::flyFrom(const Object& from, std::int32_t amount) {
    IConsumablePrizeFlyingPiece* piece = createPrizePiece();
    // No request has been opened yet, so without a piece the counter simply goes on following the
    // real count.
    if (!piece) {
        return {};
    }
    enableAnimationMode();
    Object& flying = piece->object();
    // Both ends are reckoned in the space of the piece's parent, where its local position counts.
    Vec2 start = placeOver(from, *flying.parent());
    Vec2 end = placeOver(object(), *flying.parent());
    flying.setLocalPosition(start);
    piece->onAnimationStarted();

    AwaitableCallback<> arrived;
    // A way of 450 takes 0.5 seconds; one of 90 would take 0.1 and is held to 0.3.
    float length = std::max(shortestFlight, (end - start).length() / flightSpeed);
    object().findOrAdd<UTweenManager>().runAction(
        &piece->tweenNode(), Ease(Easing::EaseIn(), MoveTo(length, end))
                                 ->then(CallFunc([this, piece, amount, arrived] {
                                     // The amount must be added before the request closes. With 5
                                     // shown, 3 in flight and 8 already owned, it goes to 8 and
                                     // the closing refresh changes nothing; the other way round,
                                     // the refresh would show 8 and the addition 11. The piece is
                                     // removed only after this step, which still uses it.
                                     piece->onAnimationFinished();
                                     addCount(amount);
                                     disableAnimationMode();
                                     arrived.CallCallback();
                                 }))
                                 ->then(RemoveFromParent()));
    return arrived.Async();
}

} // namespace bootstrap
