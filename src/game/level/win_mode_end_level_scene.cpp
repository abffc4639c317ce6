/*
 * Presents the reward of a won level and plays its way to the counters. As the record holds the
 * reward already, init first takes it off the counters shown, and the landing coins and star add
 * it back. The button and the dark overlay both lead to onGetClick, which starts the two flights
 * once. The coins set the end: their last part adds whatever is still missing, takes both counters
 * out of animation mode and invokes signalAnimationEnd.
 */
#include "game/level/win_mode_end_level_scene.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "framework/tweens/tween_manager.h"
#include "game/analytics/first_session.h"
#include "game/analytics/statistics2.h"
#include "game/farm/story/star_fly_animation.h"
#include "game/farm/story/stars_quantity_autoupdate.h"
#include "game/nest/grow_up_event_bar.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/scenes/widgets/girl_end_level.h"
#include "game/shops/coins_fly_animation.h"
#include "game/shops/currency_counters.h"

#include <cmath>
#include <map>
#include <string>
#include <utility>

namespace game {

namespace {

constexpr float SHOW_UP_SCENE_DURATION = 0.6f;
constexpr float FADE_IN_COINS_TEXT_DURATION = 0.8f;
// The score is split into this many portions, and countLanded adds two of them for a landed part
// of the coins.
constexpr int TIMES_TO_ADD_SCORE = 10;
constexpr int COINS_INITIAL_SIZE = 77;
constexpr float PAUSE_BETWEEN_ADD_SCORE = 0.01f;
constexpr float PAUSE_BEFORE_OPEN_CHOOSE_LEVEL_SCENE = 0.55f;
// The depth at which the coins fly; the star takes the next one.
constexpr int aboveCoins = 1000;

using Step = FirstSessionEvent;
// Both maps go by level id. A level that isn't listed logs nothing.
const std::map<int, FirstSessionEvent::Info> stepsWhenShown{{2, Step::Level2_EndLevelPopUp},
                                                            {3, Step::Level3_EndLevelPopUp}};
const std::map<int, FirstSessionEvent::Info> stepsWhenLeft{
    {4, Step::Level4_EndLevelPopUp_Continue},   {5, Step::Level5_EndLevelPopUp_Continue},
    {6, Step::Level6_EndLevelPopUp_Continue},   {7, Step::Level7_EndLevelPopUp_Continue},
    {8, Step::Level8_EndLevelPopUp_Continue},   {9, Step::Level9_EndLevelPopUp_Continue},
    {12, Step::Level12_EndLevelPopUp_Continue}, {14, Step::Level14_EndLevelPopUp_Continue},
    {17, Step::Level17_EndLevelPopUp_Continue}, {20, Step::Level20_EndLevelPopUp_Continue},
};
constexpr int ahaLevel = 12; // who comes so far has understood the game

void logStep(const std::map<int, FirstSessionEvent::Info>& steps, int levelId) {
    auto step = steps.find(levelId);
    if (step != steps.end()) {
        FirstSession::logFirstSessionStep(step->second);
    }
}

} // namespace

void WinModeEndLevelScene::describe(ComponentClass& c) {
    c.required("blackOverlay", &WinModeEndLevelScene::blackOverlay_);
    c.required("title", &WinModeEndLevelScene::title_);
    c.required("girlEndLevel", &WinModeEndLevelScene::girlEndLevel_);
    c.required("growUpEventBar", &WinModeEndLevelScene::growUpEventBar_);
    c.required("chick", &WinModeEndLevelScene::chick_);
    c.required("labelScore", &WinModeEndLevelScene::labelScore_);
    c.required("scoreHolderNode", &WinModeEndLevelScene::scoreHolderNode_);
    c.required("getButton", &WinModeEndLevelScene::getButton_);
    c.required("animationZone", &WinModeEndLevelScene::animationZone_);
    c.required("star", &WinModeEndLevelScene::star_);
    c.required("starsGUISprite", &WinModeEndLevelScene::starsGUISprite_);
    c.required("starsQuantity", &WinModeEndLevelScene::starsQuantity_);
    c.required("coinsGUISprite", &WinModeEndLevelScene::coinsGUISprite_);
    c.required("coinsQuantity", &WinModeEndLevelScene::coinsQuantity_);
    c.required("coinsFlyAnimation", &WinModeEndLevelScene::coinsFlyAnimation_);
    c.required("starFlyAnimation", &WinModeEndLevelScene::starFlyAnimation_);
    c.required("soundWinMode", &WinModeEndLevelScene::soundWinMode_);
    c.required("soundStar", &WinModeEndLevelScene::soundStar_);
}

// Meant for one showing: it adds listeners that it doesn't take away, and isClicked_ isn't reset
// here.
void WinModeEndLevelScene::init(int levelId, int score) {
    levelId_ = levelId;
    logStep(stepsWhenShown, levelId);
    object().setActive(true);
    SoundManager::playEffect(soundWinMode_);
    title_->setText(Translation::_("Level {number} done!", {{"number", std::to_string(levelId)}}));
    labelScore_->setText("+" + NumbersFormat::formatLongNumber(score));

    coinsInTheAir_ = score;
    // Whole division: 1234 gives portions of 123, and the 4 left over come with the last part. A
    // score below 10 gives portions of 0, so all of it comes at the end.
    coinsAtOnce_ = score / TIMES_TO_ADD_SCORE;
    coinsQuantity_->enableAnimationMode();
    // The counters step back to what they were before the win. Without this the flights would add
    // the reward a second time.
    coinsQuantity_->substractCount(score);
    starsQuantity_->enableAnimationMode();
    starsQuantity_->substractCount(1);

    auto& node = object().findOrAdd<UTweenable>();
    // Invisible before the first frame of the fade, which brings it up to 1.
    node.setAlphaWidget(0);
    // Whoever still taps to hurry the bonus shall see what he has won.
    unread_ = uiTouches().keepFromClicks(getButton_->object());
    // The claim on the button's clicks is given up when the fade ends, after 0.6 seconds. Without
    // the callback it would stay held for as long as this scene keeps it.
    object().findOrAdd<UTweenManager>().runAction(
        &node,
        FadeToWidget(SHOW_UP_SCENE_DURATION, 1)->then(CallFunc([this] { unread_ = nullptr; })));
    blackOverlay_->show();
    // A tap anywhere on the overlay counts as going on too, but not before 1.2 seconds, twice the
    // length of the fade. The claim above covers the button alone, so the overlay needs its own
    // delay.
    object().find<UTweenManager>()->delayTime(2 * SHOW_UP_SCENE_DURATION, [this] {
        blackOverlay_->signalOnClick.AddListener(bind(this, &WinModeEndLevelScene::onGetClick));
    });
    getButton_->signalOnClick.AddListener(bind(this, &WinModeEndLevelScene::onGetClick));
    girlEndLevel_->hideJarAnimation();
    showNest();
}

// He has seen the level too, and grows.
void WinModeEndLevelScene::showNest() {
    GrowUpEventManager& nest = GrowUpEventManager::Instance();
    bool isWatched = nest.isGrowUpEventNow();
    growUpEventBar_->object().setActive(isWatched);
    chick_->setActive(!isWatched);
    if (isWatched) {
        // The number passed includes this level. With 7 passed the bar appears at 6, and grow
        // follows once the scene has faded in.
        growUpEventBar_->show(nest.getLevelsPassed() - 1);
        object().find<UTweenManager>()->delayTime(
            SHOW_UP_SCENE_DURATION, bind(growUpEventBar_.get(), &GrowUpEventBar::grow));
    }
}

void WinModeEndLevelScene::onGetClick() {
    // The exchange returns the old value, so the first click gets in and later ones don't, whether
    // they come from the button or from the overlay. A second pass would add the reward to the
    // counters again.
    if (!std::exchange(isClicked_, true)) {
        getButton_->setIsEnabled(false);
        if (levelId_ == ahaLevel) {
            Statistics2::logAhaMoment();
        }
        logStep(stepsWhenLeft, levelId_);
        object().find<UTweenManager>()->runAction(scoreHolderNode_,
                                                  FadeToWidget(FADE_IN_COINS_TEXT_DURATION, 0));
        flyCoins();
        flyStar();
    }
}

void WinModeEndLevelScene::flyStar() {
    // The flight takes place in the animation zone, so the star's box is converted to that space
    // first.
    Box star = boxIn(&animationZone_->object(), star_->object(), star_->box());
    // The resting star vanishes at the moment its flying copy sets off, so that there are never
    // two. This and the next listener are added before fly, or an early signal could be missed.
    starFlyAnimation_->signalOnStarStartFlying.AddOnce(
        [this](int) { star_->object().setActive(false); });
    starFlyAnimation_->signalOnPartOfStarsFinishedFlying.AddOnce([this](int) {
        SoundManager::playEffect(soundStar_);
        starsQuantity_->addCount(1);
    });
    // The end is the star's icon beside the counter, also expressed in the zone's space, and the
    // size changes on the way from the star's height to the icon's width.
    starFlyAnimation_->fly(
        {.startPos = star.centre(),
         .maxPos = star.at({-0.2f, 0.4f}),
         .endPos = placeOver(starsGUISprite_->object(), animationZone_->object()),
         .startSize = static_cast<int>(std::lround(star.height())),
         .endSize = starsGUISprite_->width(),
         .depth = aboveCoins + 1,
         .trail = {.pieceSize = 0.07f, .pieces = 20, .pause = 0.04f}});
}

void WinModeEndLevelScene::flyCoins() {
    Box star = boxIn(&animationZone_->object(), star_->object(), star_->box());
    coinsFlyAnimation_->init({.startSize = COINS_INITIAL_SIZE,
                              .endSize = coinsGUISprite_->height(),
                              .depth = aboveCoins,
                              .maxPos = star.at({1.2f, 0.5f})});
    // The signal comes once for each part that lands, with the percentage landed so far; 100 marks
    // the last one.
    coinsFlyAnimation_->signalOnPartOfCoinsFinishedFlying.AddListener(
        [this](int percent) { countLanded(percent == 100); });
    coinsFlyAnimation_->fly();
}

// Adds a landed part in two steps with a short pause before each, so that the number runs instead
// of jumping. If 1234 coins land in five parts, the first four add 246 each, which makes 984; the
// last adds 123 and then the remaining 127.
Task<> WinModeEndLevelScene::countLanded(bool isLast) {
    co_await seconds(PAUSE_BETWEEN_ADD_SCORE);
    addLanded(coinsAtOnce_);
    co_await seconds(PAUSE_BETWEEN_ADD_SCORE);
    // The last step takes the rest and not a portion, so the counter ends exactly at the full
    // score despite the rounding.
    addLanded(isLast ? coinsInTheAir_ : coinsAtOnce_);
    if (isLast) {
        // Leaves the final numbers in view for a moment. The counters leave animation mode before
        // the signal, so its listeners find them back in their normal state.
        co_await seconds(PAUSE_BEFORE_OPEN_CHOOSE_LEVEL_SCENE);
        coinsQuantity_->disableAnimationMode();
        starsQuantity_->disableAnimationMode();
        signalAnimationEnd.Invoke();
    }
}

// The two change together: what was added and what is still in the air always make up the score.
void WinModeEndLevelScene::addLanded(int coins) {
    coinsQuantity_->addCount(coins);
    coinsInTheAir_ -= coins;
}

} // namespace game
