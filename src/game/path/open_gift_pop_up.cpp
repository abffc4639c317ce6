/*
 * Shows a gift being opened and sends its contents home. unpack gives the gift to the player, then
 * waits for the pop-up; meanwhile onStart picks the box, and openBox plays it once the pop-up is
 * fully visible. Closing triggers flyHome, whether or not the box had finished opening.
 */
#include "game/path/open_gift_pop_up.h"

#include "engine/animation/animator.h"
#include "engine/objects/field_kinds.h"
#include "framework/device/sound_manager.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/prize_flight.h"
#include "game/shops/gift_view.h"

#include <utility>

namespace game {

void OpenGiftPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("giftTypeStateLayout", &OpenGiftPopUp::giftTypeStateLayout_);
    c.required("boxes", &OpenGiftPopUp::boxes_);
    c.required("things", &OpenGiftPopUp::things_);
    c.required("soundOpen", &OpenGiftPopUp::soundOpen_);
}

void OpenGiftPopUp::init(GiftTypeStates look, BonusGift gift) {
    look_ = look;
    gift_ = std::move(gift);
}

Task<> OpenGiftPopUp::unpack(GameScene& scene, GiftTypeStates look,
                             std::function<BonusGift()> give) {
    // Taken before give() runs, so the counter doesn't jump ahead when the coins become the
    // player's. The claim lasts until this coroutine ends.
    Claim coins = PrizeFlight::over(scene).holdCounter(PrizeKind::Coins);
    Task<bool> unpacking = createPopUp(scene, look, give());
    co_await unpacking;
    // Without this frame the claim could end before the flight has begun.
    co_await nextFrame(); // they are on their way
}

void OpenGiftPopUp::onStart() {
    giftTypeStateLayout_.setState(look_);
    signalOnClose.AddListener(bind(this, &OpenGiftPopUp::flyHome));
}

void OpenGiftPopUp::onPopUpFullyVisible() { openBox(); }

Task<> OpenGiftPopUp::openBox() {
    constexpr float untilTheLidFlies = 0.52f;
    constexpr float untilTheBoxFades = 1.1f;
    // The looks count from 1 and the boxes from 0: Medium is 2 and takes box 1. at() throws if the
    // box is missing.
    Ref<Animator> box = boxes_.at(static_cast<std::size_t>(look_) - 1);
    box->play("open");
    SoundManager::playEffect(soundOpen_);
    co_await seconds(untilTheLidFlies);
    showThings();
    // The second wait is only the rest, 1.1 - 0.52 = 0.58 seconds, as both times count from the
    // start of the animation.
    co_await seconds(untilTheBoxFades - untilTheLidFlies);
    box->setEnabled(false); // it stays open
}

void OpenGiftPopUp::showThings() {
    // Both openBox and flyHome come here, and the flag lets only the first of them show the gift.
    if (!std::exchange(areThingsShown_, true)) {
        things_->show(gift_);
    }
}

// Also what is still in the box when he goes on.
void OpenGiftPopUp::flyHome() {
    showThings();
    things_->flyHome(*parentScene());
}

} // namespace game
