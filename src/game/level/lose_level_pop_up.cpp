/*
 * Fills the window over a lost level and turns its buttons into one answer for the opener.
 * createPopUp runs init before it hands the pop-up over, and init picks the layout, the texts, and
 * the pieces and aims on show. The button listeners go through choose, which takes the callback
 * stored by ask and leaves it empty, so a press counts only between an ask and its answer. No
 * method here hides the window after a choice: the opener hides it or asks again.
 */
#include "game/level/lose_level_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/global_icon_storage.h"
#include "game/level/level_descriptor.h"
#include "game/path/bonus_collection_manager.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/hub_pointer.h"
#include "game/scenes/pop_up_background.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/buy_currency_routes.h"
#include "match3/board/core/game_status.h"

#include <algorithm>
#include <set>
#include <string>
#include <utility>

namespace game {

void LoseLevelPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("stateLayout", &LoseLevelPopUp::stateLayout_);
    c.required("aimsStateLayout", &LoseLevelPopUp::aimsStateLayout_);
    c.required("specFruitsForAddMovesLayout", &LoseLevelPopUp::specFruitsForAddMovesLayout_);
    c.required("bonusSpecialFruits", &LoseLevelPopUp::bonusSpecialFruits_);
    c.required("offerIconSuperFruit", &LoseLevelPopUp::offerIconSuperFruit_);
    c.required("offerIconBomb", &LoseLevelPopUp::offerIconBomb_);
    c.required("offerIconLine", &LoseLevelPopUp::offerIconLine_);
    c.required("plates", &LoseLevelPopUp::plates_);
    c.required("specialOffer", &LoseLevelPopUp::specialOffer_);
    c.required("uLivesLabel", &LoseLevelPopUp::uLivesLabel_);
    c.required("aimIcons", &LoseLevelPopUp::aimIcons_);
    c.required("aimAmounts", &LoseLevelPopUp::aimAmounts_);
    c.required("secondsLeft", &LoseLevelPopUp::secondsLeft_);
    c.required("secondsLabel", &LoseLevelPopUp::secondsLabel_);
    c.required("closePopUpButton", &LoseLevelPopUp::closePopUpButton_);
    c.required("buttonPlayOn", &LoseLevelPopUp::buttonPlayOn_);
    c.required("buttonPlayOnFree", &LoseLevelPopUp::buttonPlayOnFree_);
    c.required("buttonWatchVideo", &LoseLevelPopUp::buttonWatchVideo_);
    c.operation("giveUp", &LoseLevelPopUp::giveUp);
    c.operation("buyCoins", &LoseLevelPopUp::buyCoins);
}

void LoseLevelPopUp::createPopUp(GameScene& parent, const Params& params,
                                 GenericCallback<Ref<LoseLevelPopUp>> opened) {
    // init comes before opened, so the opener gets a pop-up that already has its mode and its
    // level. The other callback answers with null, which the opener has to check before it calls
    // ask.
    openPopUp<LoseLevelPopUp>(
        parent, "LoseLevelPopUp",
        [params, opened](LoseLevelPopUp& popUp) {
            popUp.init(params);
            opened(&popUp);
        },
        [opened] { opened(nullptr); });
}

// A callback still waiting is replaced without being called.
void LoseLevelPopUp::ask(GenericCallback<Choice> choice) { choice_ = std::move(choice); }

void LoseLevelPopUp::init(const Params& params) {
    // With level_ empty, giveUp doesn't consult onCloseClick, so the first press closes a dead
    // board.
    level_ = params.noAdditionalMoves ? nullptr : params.level; // he can only give up
    isGift_ = params.isGift;
    stateLayout_.setState(modeFor(params));
    setTitle(
        Translation::_(params.noAdditionalMoves ? "No move is possible any more" : "So close!"));
    specialOffer_->setActive(params.discount.has_value());
    uLivesLabel_->setText(TimeFormatMS::formatTimeSingleComponent(TimeUtilsMS::hours(1)));
    buttonPlayOn_->setCoinsQuantity(params.price);
    showOpenAims(*params.game_status);
    showOfferedPieces(params.fruitsOffer);
    // Comes last, so that a level which calls showBonusCollection from here overrides the mode set
    // above.
    if (level_) {
        level_->initLoseLevelPopUp(*this);
    }
}

// The order of the checks is the order of rank. A dead board beats a gift, a gift beats a
// discount, and a discount beats the video: with both discount and watchVideo set, the result is
// CoinsDiscount, or UnlimitedLives for a LastLifeDiscount.
LoseLevelPopUp::Mode LoseLevelPopUp::modeFor(const Params& params) {
    if (params.noAdditionalMoves) {
        return Mode::Close;
    }
    if (params.isGift) {
        return Mode::Tutorial;
    }
    if (!params.discount) {
        return params.watchVideo ? Mode::WatchVideo : Mode::Standart;
    }
    return params.discount->type == AdditionalMovesDiscount::LastLifeDiscount ? Mode::UnlimitedLives
                                                                              : Mode::CoinsDiscount;
}

void LoseLevelPopUp::showOfferedPieces(const std::optional<FruitsOffer>& offer) {
    // Three offered types and two places give 2, and no offer gives 0.
    std::size_t shown =
        offer ? std::min(offer->offerFruitTypes.size(), bonusSpecialFruits_.size()) : 0;
    for (std::size_t i = 0; i < shown; ++i) {
        OfferFruitType type = offer->offerFruitTypes[i];
        bonusSpecialFruits_[i]->setSprite(type == OfferFruitType::Super  ? offerIconSuperFruit_
                                          : type == OfferFruitType::Line ? offerIconLine_
                                                                         : offerIconBomb_);
    }
    // The number shown serves as the enum value: 0, 1 and 2 are AdditionalFruitZero, One and Two.
    // The cap keeps the cast in range if the layout has more than two places.
    specFruitsForAddMovesLayout_.setState(
        static_cast<SpecFruitsForAdditionaMoves>(std::min<std::size_t>(shown, 2)));
    if (offer && offer->hookOnOfferPresented) {
        offer->hookOnOfferPresented();
    }
}

void LoseLevelPopUp::showBonusCollection() {
    stateLayout_.setState(Mode::BonusCollection);
    asksTwice_ = true;
}

// Who is still swiping doesn't want to lose a life.
void LoseLevelPopUp::onClickBeside() {
    // Set by showBonusCollection; in other modes a click beside does nothing. It goes through
    // giveUp, so it counts in closePresses_ and the level can still refuse it.
    if (asksTwice_) {
        giveUp();
    }
}

void LoseLevelPopUp::showBonusCollectionRemainingLives() {
    using LifeMode = LivesBonusCollectionMode;
    stateLayout_.setState(Mode::BonusCollectionRemainingLives);
    auto lives = static_cast<std::size_t>(BonusCollectionManager::Instance().getRemainingLives());
    // With 2 lives and 3 plates, plates 0 and 1 are Active and plate 2 is Deactive. More lives
    // than plates light them all.
    for (std::size_t i = 0; i < plates_.size(); ++i) {
        plates_[i].setState(i < lives ? LifeMode::Active : LifeMode::Deactive);
    }
}

void LoseLevelPopUp::onStart() {
    // These can be wired before anybody asks, because choose drops a press while choice_ is empty.
    buttonPlayOn_->signalOnClick.AddListener([this] { choose(Choice::PlayOn); });
    buttonWatchVideo_->signalOnClick.AddListener([this] { choose(Choice::WatchVideo); });
    buttonPlayOnFree_->signalOnClick.AddListener([this] { choose(Choice::TakeGift); });
    countDown();
}

void LoseLevelPopUp::onPopUpFullyVisible() {
    // Goes by the flag and not by the mode, so the hint comes even if the level has changed the
    // layout.
    if (isGift_) {
        pointAt(*this, buttonPlayOnFree_, Translation::_("Click the button to get +5 Free moves"),
                {.windowRadius = {330, 130},
                 .arrowPlace = {0, -120},
                 .arrowAngle = -90,
                 .hintPosition = TutorialHintPosition::Top,
                 .hintRaisedBy = 60, // free of the title
                 .showSkip = false,
                 .wayOut = closePopUpButton_.get()});
    }
}

// Gives a moment to think it over. The offer stays when it has passed.
Task<> LoseLevelPopUp::countDown() {
    for (int left = 15; left > 0; --left) {
        secondsLabel_->setText(std::to_string(left));
        co_await seconds(1);
    }
    // The loop ends after showing 1 for a second, so the zero is written here and then fades.
    secondsLabel_->setText("0");
    object().findOrAdd<UTweenManager>().runAction(&secondsLeft_->findOrAdd<UTweenable>(),
                                                  FadeToWidget(0.5f, 0));
}

// The first of each kind, as far as there are places. All that a boss can be hurt with stays open.
void LoseLevelPopUp::showOpenAims(const GameStatus& status) {
    const AimList& aims = *status.tasks;
    std::set<int> seen;
    std::size_t shown = 0;
    for (const auto& aim : aims.multitask ? aims.aimParts : aims.activeAims) {
        // The insert has to come last: a finished aim must not be noted as seen, or an open one of
        // the same kind after it would be left out.
        if (!aim->isFinished() && shown < aimIcons_.size() &&
            seen.insert(aim->getTypeHash()).second) {
            aimIcons_[shown]->setSprite(
                GlobalIconStorage::Instance().aimIcons.getIcon(aim->getIconName()));
            aimAmounts_[shown]->setText(std::to_string(aim->remaining));
            // For a multitask the icons stand without amounts.
            aimAmounts_[shown]->object().parent()->setActive(!aims.multitask);
            ++shown;
        }
    }
    // One, two and three icons give 0, 1 and 2. Raising 0 to 1 first keeps the unsigned
    // subtraction from wrapping round. AimMode has three values, so the layout may hold no more
    // than three icons.
    aimsStateLayout_.setState(static_cast<AimMode>(std::max<std::size_t>(shown, 1) - 1));
}

void LoseLevelPopUp::choose(Choice choice) {
    if (!hideStarted() && choice_) {
        // choice_ is emptied before the call, so the callback may ask again at once without its
        // new callback being wiped, and a second press meanwhile finds nothing to answer.
        std::exchange(choice_, {})(choice);
    }
}

void LoseLevelPopUp::giveUp() {
    // choice_ is tested first, so presses made while nobody asks aren't counted. onCloseClick gets
    // 0 for the first press and 1 for the second; when it returns false, the window goes on
    // waiting.
    if (choice_ && (!level_ || level_->onCloseClick(*this, closePresses_++))) {
        choose(Choice::GiveUp);
    }
}

void LoseLevelPopUp::buyCoins() {
    // Buying coins is no answer: choice_ stays as it is, and the player still has to press a
    // button afterwards.
    if (choice_ && !isGift_) { // which costs none
        parentScene()->route<BuyCoinsRoute>().startBuyCoinsRoute(
            {.referer = RefererCategory::AdditionalMovesPopUp}, [](bool) {});
    }
}

} // namespace game
