#include "game/level/life_lost_pop_up.h"

#include "engine/animation/clip_view.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/sprite_widget.h"
#include "framework/signals/awaitable_callback.h"
#include "game/lives/life_manager.h"
#include "game/scenes/game_scene.h"

#include <utility>

namespace game {

namespace {

Task<> tellUnfinished(GameScene& scene, CallbackVoid callback) {
    Task<> telling = LifeLostPopUp::show(
        scene, {LifeLostPopUp::Mode::Unfinished, LifeManager::Instance().lifeQuantity()});
    co_await telling;
    callback();
}

} // namespace

void LifeLostPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("modeLayout", &LifeLostPopUp::modeLayout_);
    c.required("heart", &LifeLostPopUp::heart_);
    c.required("wavingChick", &LifeLostPopUp::wavingChick_);
    c.required("loss", &LifeLostPopUp::loss_);
    c.required("hearts", &LifeLostPopUp::hearts_);
    c.required("brokenHeart", &LifeLostPopUp::brokenHeart_);
}

Task<> LifeLostPopUp::show(GameScene& parent, Params params) {
    AwaitableCallback<> gone;
    openWith<LifeLostPopUp>(
        parent, params,
        [gone](LifeLostPopUp& popUp) {
            popUp.signalOnClose.AddOnce(gone);
            popUp.signalOnHide.AddOnce(gone); // somebody else has closed it
        },
        gone);
    return gone.Wait();
}

void LifeLostPopUp::miniRoute(GameScene& scene, MiniRouteParams& /*args*/, CallbackVoid callback) {
    if (!LifeManager::Instance().hasLostLifeUnseen()) {
        callback();
        return;
    }
    tellUnfinished(scene, std::move(callback));
}

void LifeLostPopUp::init(const Params& params) {
    leavesVeil = params.mode != Mode::Unfinished; // the level is over
    modeLayout_.setState(params.mode);
    loss_->setActive(params.livesLeft.has_value());
    auto left = static_cast<std::size_t>(params.livesLeft.value_or(0));
    for (std::size_t i = 0; i < hearts_.size(); ++i) {
        hearts_[i]->object().setActive(i <= left);
        if (i == left) {
            hearts_[i]->setSprite(brokenHeart_);
        }
    }
}

void LifeLostPopUp::onStart() {
    wavingChick_->playLooped();
    closeSoon();
}

Task<> LifeLostPopUp::closeSoon() {
    co_await seconds(0.7); // until it stands still
    heart_->playOnce();
    co_await seconds(2.3);
    hideInitiated();
}

} // namespace game
