#include "game/level/piggy_bank.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/tweens/await_action.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_view.h"
#include "game/scenes/game_scene.h"

#include <utility>

namespace game {

void PiggyBank::describe(ComponentClass& c) {
    c.required("tween", &PiggyBank::tween_);
    c.required("node", &PiggyBank::node_);
    c.required("piggy", &PiggyBank::piggy_);
    c.required("coin", &PiggyBank::coin_);
    c.required("coinsLabel", &PiggyBank::coinsLabel_);
}

void PiggyBank::show(int coins, CallbackVoid done) {
    object().setActive(true);
    object().find<Panel>()->setDepth(GameScene::TopDepth());
    swallow(coins, std::move(done));
}

Task<> PiggyBank::swallow(int coins, CallbackVoid done) {
    constexpr int thrownCoins = 3;
    constexpr float fallHeight = 330;
    int before = PiggyEventManager::Instance().piggyCoins();
    piggy_->showCoins(before);
    coinsLabel_->setText("+0");
    coin_->object().setActive(false);

    float x = node_->getPosition().x;
    float outside = static_cast<float>(node_->object().find<Widget>()->height()) +
                    object().findInParents<UiRoot>()->box().height() / 2;
    node_->setPosition({x, outside});
    Task<bool> coming =
        runActionAsync(*tween_, node_, Ease(Easing::EaseOut(), MoveTo(0.5f, {x, 0})));
    co_await coming;

    Vec2 slot = coin_->getPosition();
    for (int thrown = 1; thrown <= thrownCoins; ++thrown) {
        coin_->object().setActive(true);
        coin_->setPosition({slot.x, slot.y + fallHeight});
        Task<bool> falling =
            runActionAsync(*tween_, coin_, Ease(Easing::EaseIn(), MoveTo(0.25f, slot)));
        co_await falling;
        coin_->object().setActive(false);
        int swallowed = coins * thrown / thrownCoins;
        piggy_->swallow();
        piggy_->showCoins(before + swallowed);
        coinsLabel_->setText("+" + std::to_string(swallowed));
        co_await seconds(0.2f);
    }
    co_await seconds(0.7f);
    Task<bool> leaving =
        runActionAsync(*tween_, node_, Ease(Easing::EaseIn(), MoveTo(0.4f, {x, -outside})));
    co_await leaving;
    object().setActive(false);
    done();
}

} // namespace game
