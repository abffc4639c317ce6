#include "game/level/piggy_bank.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/texts/time_format.h"
#include "game/scenes/game_scene.h"

#include <utility>

namespace game {

void PiggyBank::describe(ComponentClass& c) {
    c.required("tween", &PiggyBank::tween_);
    c.required("node", &PiggyBank::node_);
    c.required("coinsHolder", &PiggyBank::coinsHolder_);
    c.required("coinsLabel", &PiggyBank::coinsLabel_);
}

void PiggyBank::show(int coins, CallbackVoid done) {
    object().setActive(true);
    object().find<Panel>()->setDepth(GameScene::TopDepth());
    coinsLabel_->setText(NumbersFormat::formatLongNumber(coins));
    coinsHolder_->object().setActive(false);

    float x = node_->getPosition().x;
    float outside = static_cast<float>(node_->object().find<Widget>()->height()) +
                    object().findInParents<UiRoot>()->box().height() / 2;
    node_->setPosition({x, outside});
    auto showCoins = [this] {
        coinsHolder_->object().setActive(true);
        coinsHolder_->setAlphaWidget(0);
        coinsHolder_->setScale({0.5f, 0.5f});
        tween_->runAction(coinsHolder_, FadeToWidget(0.4f, 1));
        tween_->runAction(coinsHolder_, Ease(Easing::EaseOut(), ScaleTo(0.3f, 1.2f))
                                            ->then(Ease(Easing::EaseIn(), ScaleTo(0.3f, 1))));
    };
    tween_->runAction(node_, Ease(Easing::EaseOut(), MoveTo(0.5f, {x, 0}))
                                 ->then(CallFunc(showCoins))
                                 ->then(Ease(Easing::EaseOut(), ScaleTo(0.6f, 1.2f)))
                                 ->then(Ease(Easing::EaseIn(), ScaleTo(0.8f, 1)))
                                 ->then(Ease(Easing::EaseIn(), MoveTo(0.5f, {x, -outside})))
                                 ->then(CallFunc([this, done = std::move(done)] {
                                     object().setActive(false);
                                     done();
                                 })));
}

} // namespace game
