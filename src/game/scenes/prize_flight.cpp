#include "game/scenes/prize_flight.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/block_gui.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/upright_place.h"
#include "game/shops/currency_counters.h"

#include <algorithm>

namespace game {

namespace {

constexpr float pauseBetweenPrizes = 0.3f;
constexpr float growSeconds = 0.2f;
constexpr float speed = 900;

PrizeHome* findHome(const Object& scene, PrizeKind kind) {
    for (PrizeHome* home : scene.findAllInChildren<PrizeHome>(Search::All)) {
        if (std::ranges::count(home->keeps, kind) > 0) {
            return home;
        }
    }
    return nullptr;
}

Vec2 sizeAtRest(const PrizeHome& home) {
    const auto* place = home.object().find<UprightPlace>();
    float size = place ? place->scale() : 1;
    return {size, size};
}

void welcome(PrizeHome& home, UTweenManager& tween) {
    if (home.sound) {
        SoundManager::playEffect(home.sound);
    }
    Ref<UTweenable> node = &home.object().findOrAdd<UTweenable>();
    tween.stopAllActionsByField(node, UTweenAction::Scale);
    UTweenActionPtr growing = ScaleTo(0.1f, sizeAtRest(home) * 1.25f);
    // The window may be turned in the middle.
    CallbackVoid settle = [node, &home] { node->setScale(sizeAtRest(home)); };
    tween.runAction(node, growing->then(ScaleTo(0.15f, sizeAtRest(home)))->then(CallFunc(settle)));
}

} // namespace

void PrizeHome::describe(ComponentClass& c) {
    c.required("keeps", &PrizeHome::keeps);
    c.optional("sound", &PrizeHome::sound);
}

void PrizeFlight::describe(ComponentClass& c) {
    c.required("panel", &PrizeFlight::panel_);
    c.required("tween", &PrizeFlight::tween_);
    c.required("prefabPrize", &PrizeFlight::prefabPrize_);
    c.required("prefabProduct", &PrizeFlight::prefabProduct_);
}

PrizeFlight& PrizeFlight::over(const GameScene& scene) {
    return *scene.object().findInChildren<PrizeFlight>(Search::All);
}

Claim PrizeFlight::holdCounter(PrizeKind kind) const {
    PrizeHome* home = findHome(object().findInParents<GameScene>()->object(), kind);
    auto* counter = home ? home->object().findInParents<FlownCounter>() : nullptr;
    return counter ? counter->hold() : nullptr;
}

void PrizeFlight::fly(const Object& from, std::vector<Prize> prizes, CallbackVoid landed) {
    panel_->setDepth(GameScene::TopMostDepth());
    float delay = 0;
    float last = 0;
    for (const Prize& prize : prizes) {
        if (PrizeHome* home = findHome(object().findInParents<GameScene>()->object(), prize.kind)) {
            last = std::max(last, launch(prize, *home, from, delay, forScene_.add()));
            delay += pauseBetweenPrizes;
        }
    }
    if (landed) {
        tween_->delayTime(last, std::move(landed));
    }
}

bool PrizeFlight::isUnderWay() const { return !object().children().empty(); }

Task<> PrizeFlight::untilLanded(GameScene& scene) {
    BlockGUI blocked(scene.object(), BlockGUI::Buttons::LookAsBefore);
    while (over(scene).isUnderWay()) {
        co_await nextFrame();
    }
}

void PrizeFlight::flyTo(PrizeHome& home, const Object& from, const Prize& prize) {
    panel_->setDepth(GameScene::TopMostDepth());
    launch(prize, home, from, 0);
}

// Answers in how many seconds it lands.
float PrizeFlight::launch(const Prize& prize, PrizeHome& home, const Object& from, float delay,
                          Claim seen) {
    bool isProduct = prize.kind == PrizeKind::Products;
    Object& flying = (isProduct ? prefabProduct_ : prefabPrize_).create(&object());
    flying.findInChildren<SpriteWidget>()->setSprite(prize.icon);
    flying.findInChildren<Label>()->setText(prize.quantity);
    Vec2 start = placeOver(from, object());
    Vec2 end = placeOver(home.object(), object());
    flying.setLocalPosition(start);
    flying.setLocalScale({0, 0, 1});

    auto* counter = home.object().findInParents<FlownCounter>();
    Claim held = counter ? counter->hold() : nullptr;
    float seconds = (end - start).length() / speed;
    tween_->runAction(
        &flying.findOrAdd<UTweenable>(),
        DelayTime(delay)
            ->then(ScaleTo(growSeconds, 1))
            ->then(MoveTo(seconds, end))
            ->then(CallFunc([this, held, seen, home = Ref<PrizeHome>(&home)]() mutable {
                held.reset();
                seen.reset();
                if (home) {
                    welcome(*home, *tween_);
                }
            }))
            ->then(RemoveFromParent()));
    return delay + growSeconds + seconds;
}

} // namespace game
