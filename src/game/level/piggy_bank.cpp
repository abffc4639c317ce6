/*
 * Plays the piggy bank's visit as one chain of tweens: down from above the window, a swelling and
 * shrinking, out below, then the object is switched off and done is called. On arrival the chain
 * starts showCoins and swallow, which run beside it and aren't waited for. So the three throws, 3
 * * (0.25 + 0.2) = 1.35 seconds, have to fit into the 0.6 + 0.8 = 1.4 seconds of swelling.
 */
#include "game/level/piggy_bank.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/texts/time_format.h"
#include "framework/tweens/await_action.h"
#include "framework/ui/fit_to_width.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_view.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/upright_place.h"

#include <utility>

namespace game {

void PiggyBank::describe(ComponentClass& c) {
    c.required("tween", &PiggyBank::tween_);
    c.required("node", &PiggyBank::node_);
    c.required("piggy", &PiggyBank::piggy_);
    c.required("coin", &PiggyBank::coin_);
    c.required("coinsHolder", &PiggyBank::coinsHolder_);
    c.required("coinsLabel", &PiggyBank::coinsLabel_);
}

void PiggyBank::show(int coins, CallbackVoid done) {
    object().setActive(true);
    object().find<Panel>()->setDepth(GameScene::TopDepth());
    // Taken as the amount without the new coins. swallow reads it again on arrival and adds them
    // itself, so the manager's count must not rise in between.
    piggy_->showCoins(PiggyEventManager::Instance().piggyCoins());
    coinsLabel_->setText("+" + NumbersFormat::formatLongNumber(coins));
    coinsHolder_->object().setActive(false);
    coin_->object().setActive(false);

    constexpr float neededWidth = 760; // when it has swollen
    constexpr float aboveSkip = 80;    // which lies below it in an upright window
    FitToWidth::fit(object(), neededWidth);
    float x = node_->getPosition().x;
    float y = isWindowUpright() ? aboveSkip : 0;
    // The start above the middle and, negated, the end below it: a node 400 high in a panel 1000
    // high goes from 900 to -900.
    float outside = static_cast<float>(node_->object().find<Widget>()->height()) +
                    object().find<Panel>()->box().height() / 2;
    node_->setPosition({x, outside});
    tween_->runAction(node_, Ease(Easing::EaseOut(), MoveTo(0.5f, {x, y}))
                                 ->then(CallFunc([this, coins] {
                                     showCoins();
                                     swallow(coins);
                                 }))
                                 ->then(Ease(Easing::EaseOut(), ScaleTo(0.6f, 1.2f)))
                                 ->then(Ease(Easing::EaseIn(), ScaleTo(0.8f, 1)))
                                 ->then(Ease(Easing::EaseIn(), MoveTo(0.5f, {x, -outside})))
                                 ->then(CallFunc([this, done = std::move(done)] {
                                     object().setActive(false);
                                     done();
                                 })));
}

void PiggyBank::showCoins() {
    coinsHolder_->object().setActive(true);
    coinsHolder_->setAlphaWidget(0);
    coinsHolder_->setScale({0.5f, 0.5f});
    // Fade and bounce run at the same time on one target, so the coins become visible while they
    // grow.
    tween_->runAction(coinsHolder_, FadeToWidget(0.4f, 1));
    tween_->runAction(coinsHolder_, Ease(Easing::EaseOut(), ScaleTo(0.3f, 1.2f))
                                        ->then(Ease(Easing::EaseIn(), ScaleTo(0.3f, 1))));
}

// While it hangs there.
Task<> PiggyBank::swallow(int coins) {
    constexpr int thrownCoins = 3;
    constexpr float fallHeight = 330;
    int before = PiggyEventManager::Instance().piggyCoins();
    // Read before the coin is moved. Each fall ends here, so the next throw, or the next visit,
    // finds the same place.
    Vec2 slot = coin_->getPosition();
    for (int thrown = 1; thrown <= thrownCoins; ++thrown) {
        coin_->object().setActive(true);
        coin_->setPosition({slot.x, slot.y + fallHeight});
        Task<bool> falling =
            runActionAsync(*tween_, coin_, Ease(Easing::EaseIn(), MoveTo(0.25f, slot)));
        co_await falling;
        coin_->object().setActive(false);
        piggy_->swallow();
        // Multiplied before dividing, so that the last throw reaches the full sum: 10 coins add 3,
        // 6 and 10. Dividing first would end at 9.
        piggy_->showCoins(before + coins * thrown / thrownCoins);
        co_await seconds(0.2f);
    }
}

} // namespace game
